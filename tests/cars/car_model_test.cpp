/*
 * Checks the model of a car without its screen: what is for sale, how pieces are recognised,
 * shown, opened and taken apart, how the camera moves and how paint is measured. Tests mostly get
 * the cart from the fixture, set ownership or choices on the data, and then call
 * RefreshVisibilityOnParts, since the objects in the scene follow only then. Expected numbers come
 * from the JSON in the fixture, so a change there has to be carried over here.
 */
#include "car_fixture.h"
#include "engine/input/colliders.h"

namespace ZVMatch3 {
namespace {

// A group is offered only when all of the group before it is owned: both wheels have to be bought
// before the lid appears.
TEST_F(CarTest, PartsAreSoldGroupByGroup) {
    CarModel& car = Cart();
    const auto offered = [&] {
        std::string names;
        for (const auto& part : car.AvailablePartsAsTasks()) names += part->partInfo.name + " ";
        return names;
    };
    EXPECT_EQ(offered(), "left wheel right wheel ");
    Part(car, "left wheel").partInfo.SetOwned(true);
    EXPECT_EQ(offered(), "right wheel ");
    Part(car, "right wheel").partInfo.SetOwned(true);
    EXPECT_EQ(offered(), "lid ");
    // The lid is on offer but not owned yet, so the old one still shows.
    EXPECT_TRUE(Part(car, "old lid").ShouldShow());
    Part(car, "lid").partInfo.SetOwned(true);
    car.RefreshVisibilityOnParts();
    EXPECT_FALSE(Part(car, "old lid").object->IsActive()) << "the new one takes its place";

    const auto progress = car.GetProgressState();
    // Four parts are for sale, as those that are always there don't count. Three are owned, which
    // makes 0.75; leaving one of them out makes 2 of 4.
    EXPECT_FLOAT_EQ(progress.Progress(), 0.75f);
    EXPECT_FLOAT_EQ(progress.Progress(1), 0.5f);
    EXPECT_FALSE(progress.IsPassed());

    // After the new start the ownership can only come from what was stored. The car from above
    // belongs to the run before and is not used again.
    Begin();
    EXPECT_EQ(Cart().GetProgressState().completed, 3) << "kept";
    Part(Cart(), "crate").partInfo.SetOwned(true);
    EXPECT_TRUE(Cart().GetProgressState().IsPassed());
    EXPECT_EQ(log.errors, 0) << log.text;
}

// The endings of names decide what a child is, whether in capitals or not: Lid_HANDLE gives the
// place of the button, cover_nut_1 a place for a nut.
TEST_F(CarTest, NamesTellWhatThingsAre) {
    CarModel& car = Cart();
    // Frame, old lid, two wheels, lid and crate; the entry ending in IGNORE is left out.
    EXPECT_EQ(car.parts.size(), 6u) << "notes are none";
    CarModelPart& lid = Part(car, "lid");
    ASSERT_EQ(lid.subparts.size(), 1u);
    EXPECT_FLOAT_EQ(lid.ButtonHandlePosition().y, 5);
    const CarModelSubpart& cover = *lid.subparts[0];
    EXPECT_EQ(cover.nutTransforms.size(), 1u);
    EXPECT_TRUE(cover.variantHandle);
    // A handle for variants must not be taken for the plain handle as well.
    EXPECT_FALSE(cover.handleTransform_);
    ASSERT_EQ(cover.variants.size(), 2u);
    // Variants are numbered in the order of the children, so the moon comes second.
    EXPECT_EQ(cover.variants[1]->index, 1);
    EXPECT_EQ(Part(car, "crate").paintTransformations.size(), 1u);
}

TEST_F(CarTest, PiecesLookAsChosenAndATapFindsTheirLooks) {
    CarModel& car = Cart();
    for (const auto& part : car.parts) part->partInfo.SetOwned(true);
    car.RefreshVisibilityOnParts();
    const CarModelSubpart& cover = *Part(car, "lid").subparts[0];
    const auto body = cover.object->Get<engine::MeshRenderer>();
    const auto color = [&] { return body->material->MainColor(); };
    // Red has its r at 1 and blue at 0, so this one channel tells the two choices apart.
    EXPECT_EQ(color().r, 1);
    EXPECT_TRUE(cover.variants[0]->object->IsActive());

    // The copy that takes touches stays where the piece belongs while the piece itself moves.
    Part(car, "lid").subparts[0]->SetOffsetPosition();
    // The ray runs along z through the origin. The cover has just moved 2 up and its cube reaches
    // only half a metre from its middle, so the ray can hit nothing but the copy that stayed
    // behind.
    const auto hit = engine::CastRay({{0, 0, -20}, {0, 0, 1}});
    ASSERT_TRUE(hit);
    const auto touched = hit->collider->object->Get<PartCollider>();
    ASSERT_TRUE(touched);
    EXPECT_EQ(touched->subpart.Get(), &cover);
    EXPECT_EQ(touched->part.Get(), &Part(car, "lid"));
    auto* signs = touched->subpart->FirstVariantGroup();
    ASSERT_TRUE(signs);
    EXPECT_EQ(signs->name, "sign");
    // Both choices are only noted in the data; the one refresh below brings them to the scene.
    signs->SetSelectedVariationIndex(1);
    car.modelInfo.GetVariantGroup("paint")->SetSelectedVariationIndex(1);
    car.RefreshVisibilityOnParts();
    EXPECT_EQ(color().r, 0);
    EXPECT_TRUE(body->moreMaterials.empty()) << "it has no such sub-mesh";
    EXPECT_TRUE(cover.variants[1]->object->IsActive());
    EXPECT_FALSE(cover.variants[0]->object->IsActive());
    // The cover is the only piece that carries signs.
    EXPECT_EQ(car.AllOwnedSubpartsInVariantGroup(*signs).size(), 1u);

    Part(car, "lid").partInfo.SetOwned(false);
    car.RefreshVisibilityOnParts();
    EXPECT_FALSE(engine::CastRay({{0, 0, -20}, {0, 0, 1}})) << "what isn't shown takes no touches";
}

// Time from 0 to 1 is shared out among the groups one after the other. With two groups, 0.75 means
// that the wheels are all the way out and the parts that are always there are half way.
TEST_F(CarTest, ComesApartGroupByGroup) {
    CarModel& car = Cart();
    Part(car, "left wheel").partInfo.SetOwned(true);
    Part(car, "right wheel").partInfo.SetOwned(true);
    car.InitExplodeAnimation(); // the wheels first, then what is always there
    car.explodeAnimation.SetTimeTo(0.75f);
    // The offset gives only the direction, the distance comes from distanceFromCenter: from -2 it
    // goes 2 further to -4, not 3 to -5.
    EXPECT_FLOAT_EQ(Part(car, "left wheel").subparts[0]->object->LocalPosition().x, -4);
    EXPECT_FLOAT_EQ(Part(car, "right wheel").subparts[0]->object->LocalPosition().y, 2)
        << "without an offset: up";
    EXPECT_FLOAT_EQ(Part(car, "old lid").subparts[0]->object->LocalPosition().y, 1) << "half way";
    // While the car is apart its pieces take no touches.
    EXPECT_FALSE(Part(car, "old lid").colliderRoot->IsActive());
    car.explodeAnimation.SetTimeTo(0);
    EXPECT_FLOAT_EQ(Part(car, "left wheel").subparts[0]->object->LocalPosition().x, -2);

    ExplodeAnimation stages;
    EXPECT_EQ(stages.ClosestFullTime(0.4f, 1), 0);
    stages.partDefinitions.resize(3);
    // With three groups the full times are thirds. 0.45 is nearer to the first, but the direction
    // of the movement decides: forwards it goes on to 2/3, backwards to 1/3.
    EXPECT_FLOAT_EQ(stages.ClosestFullTime(0.45f, 1), 2 / 3.0f);
    EXPECT_FLOAT_EQ(stages.ClosestFullTime(0.45f, -1), 1 / 3.0f);
}

// ChangeRotation only starts a turn to the other end, and the frames after it carry it out.
TEST_F(CarTest, DoorsTurnOnTheirHinges) {
    CarModel& car = Cart();
    Part(car, "lid").partInfo.SetOwned(true);
    car.RefreshVisibilityOnParts();
    CarModelSubpart& cover = *Part(car, "lid").subparts[0];
    cover.ChangeRotation();
    Run(12);
    EXPECT_NEAR(cover.object->LocalEuler().x, 90, 0.1f);
    cover.ChangeRotation();
    Run(4);
    // The four calls together open, close, open and close, so the cover has to end up at 0
    // although the last two came in the middle of a turn.
    cover.ChangeRotation(); // from wherever it is by then
    cover.ChangeRotation();
    Run(12);
    EXPECT_NEAR(cover.object->LocalEuler().x, 0, 0.1f);
}

TEST_F(CarTest, OnlyOneIsLoadedAndAMissingOneCanBeTriedAgain) {
    auto& cars = CarsDB::Get();
    EXPECT_EQ(cars.Active()->name, "cart");
    // There are only three cars, so 9 is out of range and has to come down to the last one that is
    // unlocked: the cart now, the truck once the cart is passed.
    game::RoomsBackend::Instance().SetSelectedRoomIndex(9); // of the rooms, perhaps
    EXPECT_EQ(cars.Active()->name, "cart") << "the others are locked";
    cars.carsList[0].RoomAccessor().SetPassed(true);
    EXPECT_EQ(cars.Active()->name, "truck");
    // The last car has none after it.
    EXPECT_EQ(cars.NextCar(&cars.carsList[2]), nullptr);
    cars.Choose(cars.carsList[2]); // as developers may
    EXPECT_EQ(cars.Active()->name, "lost");

    // The order covers the same car twice, a change, a failure, and a good load after the failure.
    // The failed one leaves no scene at all, as the car before it has been unloaded by then.
    for (int index : {0, 0, 1, 2, 0}) {
        const auto request = Load(index);
        EXPECT_TRUE(request.isDone);
        EXPECT_EQ(request.isError, index == 2);
        EXPECT_EQ(engine::FindAll<CarScene>().size(), index == 2 ? 0u : 1u);
    }
}

// ---- the camera

TEST_F(CarTest, TheCameraFollowsFingersAndGoesToNamedPlacesTheShortWay) {
    Cart();
    CarCamera& orbit = *CarsDB::Get().carsList[0].sceneBehaviour->camera;
    orbit.Init({});
    EXPECT_FLOAT_EQ(orbit.state.horizontalAngle, 350);
    orbit.Move({100, -100});
    // At 0.2 degrees a pixel, 100 pixels make 20. The angle isn't brought back below 360, so
    // movements can run across that border without a jump.
    EXPECT_FLOAT_EQ(orbit.state.horizontalAngle, 370);
    EXPECT_FLOAT_EQ(orbit.state.verticalAngle, 20);
    EXPECT_GT(orbit.camera->object->Position().y, 0) << "from above";
    orbit.Move({-100, 1000});
    // 1000 pixels would lead from 20 to -180; the range stops it at 0.
    EXPECT_FLOAT_EQ(orbit.state.verticalAngle, 0);

    CarCamera::Settings ahead = orbit.settings;
    // From 350 the short way to 10 leads up to 370, so half way is 360. The long way would pass
    // 180.
    ahead.startHorizontalAngle = 10;
    ahead.changeAnglesAtStart = true;
    orbit.AnimateIntoSettings(ahead);
    Run(4);
    EXPECT_NEAR(orbit.state.horizontalAngle, 360, 0.1f);
    Run(8);
    EXPECT_NEAR(orbit.state.horizontalAngle, 370, 0.1f);

    orbit.AnimateIntoNamed("behind");
    // An unknown name must not disturb the movement that is already under way.
    orbit.AnimateIntoNamed("nowhere");
    Run(12);
    EXPECT_NEAR(orbit.camera->object->Position().z, -4, 0.01f);
    EXPECT_NEAR(orbit.camera->object->Position().y, 3, 0.01f);
}

TEST_F(CarTest, SentElsewhereOnItsWayTheCameraGoesOnFromThere) {
    Cart();
    CarCamera& orbit = *CarsDB::Get().carsList[0].sceneBehaviour->camera;
    orbit.Init({});
    orbit.AnimateIntoNamed("behind");
    Run(5);
    const Vec3 there = orbit.camera->object->Position();
    orbit.SetStandardSettings();
    // No frame has passed since the new target was set, so a larger distance would be a jump.
    EXPECT_LT(glm::distance(orbit.camera->object->Position(), there), 1);
}

// What lies as deep below the floor as a thing stands on it is where its mirror image has to be.
TEST_F(CarTest, TheFloorMirrorsWhatTheCameraSees) {
    engine::SceneObject& place = *Cart().object;
    auto mirror = place.Add<FloorMirror>();
    mirror->eye = place.NewChild("eye").Add<engine::Camera>();
    mirror->camera = place.NewChild("below").Add<engine::Camera>();
    for (const auto& camera : {mirror->eye, mirror->camera}) camera->orthographic = false;
    mirror->eye->object->SetPosition({2, 3, -6});
    // From there the eye looks at the point one metre above the origin.
    mirror->eye->object->SetRotation(engine::LookRotation({-2, -2, 6}));
    // The mirror places its camera during a frame, so one has to pass before the two are compared.
    Run(1);
    for (const Vec3& thing : {Vec3(0, 1, 0), Vec3(-1.5f, 0.2f, 1), Vec3(1, 2, 2)}) {
        // The eye looks at the image below the floor and the mirror's camera at the thing itself:
        // for (0, 1, 0) the image is at (0, -1, 0).
        const Vec3 image = mirror->eye->WorldToViewport(thing * Vec3(1, -1, 1)),
                   drawn = mirror->camera->WorldToViewport(thing);
        EXPECT_NEAR(drawn.x, image.x, 1e-4f);
        EXPECT_NEAR(drawn.y, 1 - image.y, 1e-4f) << "upside down";
    }
}

TEST_F(CarTest, AThingStaysTurnedToWhatItLooksAt) {
    engine::SceneObject& root = *Cart().object;
    engine::SceneObject &watcher = root.NewChild("watcher"), &bird = root.NewChild("bird");
    watcher.Add<CameraLookAt>()->lookAt = &bird;
    // Both places are 3 away from the watcher, so dividing by 3 gives the direction with length 1.
    // The second one shows that it turns again when the bird moves.
    for (const Vec3& at : {Vec3(3, 0, 0), Vec3(0, 0, -3)}) {
        bird.SetPosition(at);
        Run(1);
        EXPECT_LT(glm::distance(watcher.Forward(), at / 3.0f), 1e-4f);
    }
}

TEST_F(CarTest, AMarkerThatIsShownLooksAtItsPoint) {
    Cart();
    const auto markers = CarsDB::Get().carsList[0].sceneBehaviour->camera->cameraSetups->object;
    const auto marker = markers->Child("behind")->Get<CameraSettings>();
    marker->object->SetActive(true);
    Run(2);
    // The marker is at (0, 3, -4) and looks at the origin. The way is (0, -3, 4) with a length of
    // 5, hence -0.6 and 0.8.
    EXPECT_LT(glm::distance(marker->camera->object->Forward(), Vec3(0, -0.6f, 0.8f)), 1e-4f);
}

// ---- paint

TEST_F(CarTest, PaintCoversWhatTheCanReaches) {
    CarModel& car = Cart();
    PaintTransformation& paint = *Part(car, "crate").paintTransformations[0];
    const auto spray = [&](Vec3 at, float size) {
        paint.RenderSphere(
            {.worldPosition = at, .brushColor = engine::White, .brushSize = size, .brushHardness = 0.01f});
    };
    paint.ClearTexturesToColor(engine::Black);
    EXPECT_EQ(paint.FillPercent(), 0);
    // The cube that takes paint is around z = 4 and ends at 4.5, out of reach for a brush of size
    // 1 at 9.
    spray({0, 0, 9}, 1);
    EXPECT_EQ(paint.FillPercent(), 0) << "beside it";
    // The middle of the front face. Its edges are 0.5 away, so a brush of 0.4 stays on this face
    // and can't fill more than its sixth.
    spray({0, 0, 3.5f}, 0.4f);
    const float one = paint.FillPercent();
    EXPECT_GT(one, 0.03f);
    EXPECT_LT(one, 1 / 6.0f) << "one face";
    spray({0, 0, 4}, 5);
    EXPECT_EQ(paint.FillPercent(), 1);
    // Textures that were released have to come back, empty, with the next clearing.
    paint.ReleaseAll();
    paint.ClearTexturesToColor(engine::Black);
    EXPECT_EQ(paint.FillPercent(), 0);

    // Without textures the answer is full, so a step that waits for paint can still come to an
    // end.
    paint.paintableTextures.clear();
    EXPECT_EQ(paint.FillPercent(), 1) << "nothing to paint";
}

} // namespace
} // namespace ZVMatch3
