/*
 * Checks how a piece's view combines what several animations ask of it at once. The recipe makes
 * two nested objects: view, which keeps its place, and body inside it, which takes the scale,
 * wobble and offsets. Colours, brightness and drawing order go to the renderers that the transform
 * behaviour lists, and to the children hung under it.
 */
#include "match3/view/pieces/piece_recipe.h"
#include "match3/view/pieces/transform_behaviour.h"
#include "match3_view/views_test.h"

namespace ZVMatch3 {
namespace {

using engine::Ref;
using engine::Vec3;

struct TransformBehaviourTest : ViewsTest {
    engine::Builder scene = New("board");

    // A piece with one picture at the given drawing order. OrderOf reads the order back from that
    // first picture, so it needs a piece that has one.
    PieceRecipe NewPiece(int order = 0) {
        PieceRecipe piece(scene, "piece", order);
        piece.Picture("pieces/bomb");
        return piece;
    }
    static int OrderOf(Ref<TransformBehaviour> piece) { return piece->spriteRenderers.front()->sortingOrder; }
};

TEST_F(TransformBehaviourTest, PutsAllAnimationsTogether) {
    auto piece = NewPiece();
    piece.transform->SetLocalScale({2, 2, 2});
    // Wobble multiplies the piece's own scale axis by axis, 2 * 0.8 = 1.6 and 2 * 1 = 2, and
    // LocalScale goes on giving the scale without it.
    piece.transform->SetWobbleLocalScale({0.8f, 0.8f, 1});
    EXPECT_EQ(piece.body.Object().LocalScale(), Vec3(1.6f, 1.6f, 2));
    EXPECT_EQ(piece.transform->LocalScale(), Vec3(2));

    piece.transform->SetSlotOffsetPosition({1, 0, 0});
    piece.transform->SetLocalOffsetPosition({0, 2, 0});
    piece.transform->SetLocalPotentialMatchOffsetPosition({0, 0, 3});
    // Offsets of different kinds add up, while a second one of the same kind replaces the first: x
    // is 0.5, not 1.5.
    piece.transform->SetSlotOffsetPosition({0.5f, 0, 0});
    EXPECT_EQ(piece.body.Object().LocalPosition(), Vec3(0.5f, 2, 3));
    EXPECT_EQ(piece.view.Object().LocalPosition(), Vec3(0));
}

TEST_F(TransformBehaviourTest, ChildrenStandAboveIt) {
    auto piece = NewPiece(5), first = NewPiece(), second = NewPiece(), inner = NewPiece();
    piece.transform->AddChild(*first.transform);
    EXPECT_EQ(OrderOf(first.transform), 6);
    piece.transform->AddChild(*second.transform);
    first.transform->AddChild(*inner.transform);
    // Moving the parent moves the whole tree. Children get the places after their parent in the
    // order they were added: 10 gives 11 and 12. The inner piece follows its own parent, 11 + 1,
    // and so shares 12 with the second child.
    piece.transform->SetSortingLayer({0, 10});
    EXPECT_THAT((std::vector{OrderOf(piece.transform), OrderOf(first.transform), OrderOf(second.transform),
                             OrderOf(inner.transform)}),
                testing::ElementsAre(10, 11, 12, 12));
    EXPECT_TRUE(second.view.Object().IsUnder(piece.body.Object()));
}

TEST_F(TransformBehaviourTest, GetsItsPlaceAmongTheOthersBack) {
    auto piece = NewPiece(3);
    piece.Picture("pieces/coin").Object().Get<engine::SpriteRenderer>()->sortingOrder = 7;
    // Each picture's order is saved by itself. Setting 900 changes them, and the reset must bring
    // back both 3 and 7.
    piece.transform->SaveSortingLayerSettings();
    piece.transform->SetSortingLayer({0, 900});
    piece.transform->ResetSortingLayerSettings();
    EXPECT_EQ(piece.transform->spriteRenderers[0]->sortingOrder, 3);
    EXPECT_EQ(piece.transform->spriteRenderers[1]->sortingOrder, 7);
}

TEST_F(TransformBehaviourTest, PaintsWhatItLists) {
    auto piece = NewPiece();
    auto cloth = piece.Solid("pieces/red");
    auto text = piece.body.Add<engine::TextRenderer>();
    piece.transform->textRenderers = {text};
    // An empty reference in the list has to be skipped, not followed.
    piece.transform->spriteRenderers.emplace_back(); // one that has gone
    piece.transform->SetColor({1, 0.5f, 0, 1});
    // Replaces the alpha alone; red, green and blue stay as SetColor left them.
    piece.transform->SetAlpha(0.25f);
    const engine::Color wanted{1, 0.5f, 0, 0.25f};
    EXPECT_EQ(piece.transform->spriteRenderers[0]->color, wanted);
    EXPECT_EQ(cloth->color, wanted);
    EXPECT_EQ(text->color, wanted);

    piece.transform->SetBrightness(1);
    EXPECT_FALSE(cloth->material); // still drawn together with its neighbours
    piece.transform->SetBrightness(2);
    EXPECT_EQ(cloth->material->GetFloat("_ColorHSV_Brightness_1"), 2);
    EXPECT_EQ(piece.transform->spriteRenderers[0]->material->GetFloat("_ColorHSV_Brightness_1"), 2);
}

TEST_F(TransformBehaviourTest, StaysInTheSceneUnlessToldOtherwise) {
    auto stays = NewPiece(), goes = NewPiece();
    stays.transform->destroyWhenRemovedFromGame = false;
    stays.transform->RemoveFromGame();
    goes.transform->RemoveFromGame();
    // Removal takes effect while frames run, so the references are looked at after two of them.
    Frames(2);
    EXPECT_TRUE(stays.transform);
    EXPECT_FALSE(goes.transform);
}

} // namespace
} // namespace ZVMatch3
