/*
 * Loads the cars of CarsDB one after the other and holds their data against what the game asks of
 * them: texts, pictures, cameras, prices, paint, reflection and taps. A test goes through
 * carsList, hands a car to Load and reads the scene or model that comes back, so a slip in one car
 * is told with its name. Load has to come first, since the scene and its model are there only
 * after it. What a call merely logs is caught by the count of errors at the end of the first test.
 */
#include "cars/model/car_scene_data.h"
#include "cars/model/cars_db.h"
#include "core/run_fixture.h"
#include "core/texts/custom_localization.h"
#include "engine/draw/pictures.h"
#include "engine/draw/screen.h"
#include "engine/input/colliders.h"

// The cars as the game brings them along: what a slip of their authors would spoil.
namespace ZVMatch3 {
namespace {

struct CarsWeShip : RunTest {
    CarsWeShip() {
        app->clock.fixedDeltaTime = 0.1f;
        // The screen stays off, so the mirror test below has to call Render itself.
        engine::Screen::Get().draws = false;
        AddCars();
        game::CustomLocalization::Load();
    }

    // The car as it comes to the screen. Whatever its scene names and isn't there is an error in the log.
    CarScene& Load(CarsDB::Car& car) {
        // The request is shared with the routine and is how the outcome comes back: it is read
        // once the steps are over.
        auto request = std::make_shared<CarsDB::LoadCarRequest>(&car);
        engine::Routine load = CarsDB::Get().Load(request);
        // A step, then a frame, at most 50 times. A load that hangs thus ends as a failure below
        // and doesn't hold up the run.
        for (int i = 0; i < 50 && load.Step(); i++) app->Frame();
        // It throws because the ASSERT macros can't be used in a function that returns a value.
        // The test fails and ends here.
        if (request->isError || !request->isDone) throw std::runtime_error(car.name + " can't be loaded");
        car.sceneBehaviour->carModel->InitForRuntime();
        return *car.sceneBehaviour;
    }
    static void ExpectText(const std::string& key) {
        // An empty key means there is nothing to say, which is allowed.
        if (!key.empty()) EXPECT_TRUE(game::CustomLocalization::Find(key)) << key;
    }
};

TEST_F(CarsWeShip, AllThatTheirPartsNameIsThere) {
    // Without this an empty list would pass, as the loop would have nothing to check.
    ASSERT_GE(CarsDB::Get().carsList.size(), 2u);
    for (CarsDB::Car& car : CarsDB::Get().carsList) {
        CarScene& scene = Load(car);
        CarModel& model = *scene.carModel;
        EXPECT_EQ(model.object->name, car.name) << "or the next one never opens";
        ExpectText(car.displayName);
        ExpectText(car.description);
        // The sprite itself isn't looked at. The call is made for what it may log.
        engine::GetSprite(car.cardSprite);
        EXPECT_LT(scene.camera->camera->order, 0) << "or the car hides the buttons";
        // An empty name asks for no camera of its own and passes. It is made anew for each car, as
        // it holds on to that car's scene.
        const auto expectPlace = [&](const std::string& name) {
            if (!name.empty()) EXPECT_TRUE(scene.camera->GetCarCamera(name)) << name;
        };
        for (const auto& part : model.parts) {
            const CarPartInfo& info = part->partInfo;
            SCOPED_TRACE(car.name + " " + info.name);
            // Layers are bits: a part on layer 3 needs the bit 1 << 3, which is 8, in the camera's
            // mask.
            EXPECT_TRUE(scene.camera->camera->layers & (1u << part->object->layer)) << "or nobody sees it";
            // Default parts are left out here, so they may lack a name and a picture.
            if (!info.isDefault) {
                ExpectText(info.DisplayName());
                // The path is built from the names of the car and the part: whoever renames either
                // has to move the picture too.
                engine::GetSprite("cars/" + car.name + "/" + info.name);
            }
            ExpectText(info.thingToSay);
            expectPlace(info.cameraName);
            for (const std::string& line : info.toSayBefore) ExpectText(line);
            // The names must belong to parts of this same car.
            for (const std::string& other : info.hideWhenAnyActive)
                EXPECT_TRUE(std::ranges::any_of(model.parts, [&](const auto& each) {
                    return each->partInfo.name == other;
                })) << other;
            if (!info.variantGroupToShowAfterPurchase.empty())
                EXPECT_TRUE(model.modelInfo.GetVariantGroup(info.variantGroupToShowAfterPurchase));
            for (const auto& piece : part->subparts) {
                const CarSubPartInfo& each = piece->subpartInfo;
                expectPlace(each.cameraName);
                // The name of a single piece is needed only where the part has its pieces
                // confirmed one by one.
                if (info.confirmEachSubpart) ExpectText(piece->DisplayName());
                for (const std::string& line : each.toSayBefore) ExpectText(line);
                for (const std::string& line : each.toSayBeforeWork) ExpectText(line);
            }
        }
    }
    EXPECT_EQ(log.errors, 0) << log.text;
}

// One after the other, until nothing is left: no part waits for one that can't be had.
TEST_F(CarsWeShip, CanBeFinished) {
    for (CarsDB::Car& car : CarsDB::Get().carsList) {
        CarModel& model = *Load(car).carModel;
        // The list is asked for again after each purchase, because owning a part can make others
        // available. It has to lose what is owned, or the loop would not end. A part that waits
        // for something out of reach leaves the list empty too early, and the progress below isn't
        // passed.
        for (auto next = model.AvailablePartsAsTasks(); !next.empty(); next = model.AvailablePartsAsTasks())
            next.front()->partInfo.SetOwned(true);
        EXPECT_TRUE(model.GetProgressState().IsPassed()) << car.name;
        EXPECT_GE(model.GetProgressState().total, 10) << "a first win would buy all of " << car.name;
    }
}

// Each choice of a group changes the pieces that belong to it, the first one too.
TEST_F(CarsWeShip, LooksHaveAMaterialForEachChoice) {
    for (CarsDB::Car& car : CarsDB::Get().carsList) {
        CarModel& model = *Load(car).carModel;
        for (const auto& part : model.parts)
            for (const auto& piece : part->subparts) {
                // A set, so two changes for the same choice count once. With three variations, the
                // indices 0, 1 and 2 give a size of 3. If the first look has no material, 1 and 2
                // give 2 and the test fails.
                std::map<std::pair<std::string, int>, std::set<int>> choices; // of a group and a sub-mesh
                for (const VariantModification& change : piece->variantModifications)
                    choices[{change.groupName, change.materialIndex}].insert(change.variantIndex);
                for (const auto& [where, found] : choices) {
                    const auto* group = model.modelInfo.GetVariantGroup(where.first);
                    ASSERT_TRUE(group) << where.first;
                    EXPECT_EQ(found.size(), group->variations.size())
                        << car.name << " " << piece->object->name;
                }
            }
    }
}

// A step of painting ends at 80 %: a can that goes over all that one sees has to get there.
TEST_F(CarsWeShip, CanBePaintedFromOutside) {
    for (CarsDB::Car& car : CarsDB::Get().carsList) {
        int steps = 0;
        for (const auto& part : Load(car).carModel->parts) {
            EXPECT_LE(part->paintTransformations.size(), part->subparts.size());
            for (const auto& step : part->paintTransformations) {
                steps++;
                // Black is the unpainted state, so the share must start from 0 or the later figure
                // would say nothing.
                step->ClearTexturesToColor(engine::Black);
                EXPECT_EQ(step->FillPercent(), 0);
                // Every 120th vertex gets a dab: a mesh of 300 vertices is painted around the
                // vertices 0, 120 and 240.
                for (const auto& body : step->object->AllInChildren<engine::MeshRenderer>(true))
                    for (size_t i = 0; i < body->mesh->vertices.size(); i += 120)
                        step->RenderSphere(
                            {body->object->ToWorld(body->mesh->vertices[i]), engine::White, 0.5f, 0.01f});
                // The bound is above the 80 % at which a step ends, to leave a player some room.
                EXPECT_GT(step->FillPercent(), 0.9f) << car.name << " " << part->partInfo.name;
                step->ReleaseAll();
            }
        }
        // This also keeps a car without any painting from passing untested.
        EXPECT_GE(steps, 2) << car.name;
    }
}

// The floor shows it, and no texture can be read while it is drawn into.
TEST_F(CarsWeShip, AreAloneInTheirMirrorImage) {
    for (CarsDB::Car& car : CarsDB::Get().carsList) {
        CarScene& scene = Load(car);
        scene.camera->Init({});
        app->Frame();
        const auto mirror = scene.object->AllInChildren<FloorMirror>().at(0)->camera;
        // It renders afresh on each call, so the second call sees the scene as it is by then.
        // Empty means that not one pixel has any alpha.
        const auto isEmpty = [&] {
            mirror->Render();
            return std::ranges::all_of(engine::ReadPixels(*mirror->target).data,
                                       [](engine::Color32 pixel) { return pixel.a == 0; });
        };
        // With the car there must be something in the image, or the check without it would prove
        // nothing.
        EXPECT_FALSE(isEmpty()) << car.name;
        scene.carModel->object->SetActive(false);
        EXPECT_TRUE(isEmpty()) << car.name;
    }
}

// From where it came, which is outside.
TEST_F(CarsWeShip, WhatOpensCanBeTappedForItsLooks) {
    for (CarsDB::Car& car : CarsDB::Get().carsList) {
        CarModel& model = *Load(car).carModel;
        // Ownership is set before the refresh, which decides from it what is shown and so what the
        // ray can meet.
        for (const auto& part : model.parts) part->partInfo.SetOwned(true);
        model.RefreshVisibilityOnParts();
        for (const auto& part : model.parts)
            for (const auto& piece : part->SubpartsWithInteraction()) {
                const engine::Vec3 middle =
                    piece->object->Get<engine::MeshRenderer>()->WorldBounds().Center();
                // The offset can't be zero for a piece with interaction: it has no direction to
                // normalize.
                const engine::Vec3 way = glm::normalize(piece->subpartInfo.offset);
                // The ray starts 9 units out and looks back. With the middle at (0, 1, 0) and an
                // offset of (2, 0, 0) it starts at (9, 1, 0) and goes along (-1, 0, 0).
                const auto hit = engine::CastRay({middle + way * 9.0f, -way});
                ASSERT_TRUE(hit) << car.name << " " << piece->object->name;
                // Another piece may be hit first, as long as it opens the same group of looks.
                EXPECT_EQ(hit->collider->object->Get<PartCollider>()->subpart->FirstVariantGroup(),
                          piece->FirstVariantGroup());
            }
    }
}

} // namespace
} // namespace ZVMatch3
