/*
 * Gives a text board something to look at: pools build views under one scene object, and
 * SeenTransform notes what is done to a view, so that a test can read it back. Position and
 * activity go on to the scene object, while scale, alpha, text and sorting are only remembered.
 */
#pragma once

#include "board_text.h"
#include "core/scenes/component_pool.h"

namespace ZVMatch3 {

// A board whose things are seen: views come from pools, and stand under `scene`.
struct SeenBoard : TestBoard {
    engine::SceneObject& scene = app.scenes.Active().root->NewChild("board");

    // The flag can be cleared only here, once TestBoard has made the game that holds these
    // parameters.
    explicit SeenBoard(std::string_view text) : TestBoard(text) { game.initParams->isHudDissabled = false; }

    // Its views are made of these components.
    template <class... Parts>
    void AddPool(PieceType type, std::vector<ChipType> chipTypes = {}) {
        auto pool = std::make_shared<ViewPool>();
        pool->parent = &scene;
        // Parts are added in the order given, and the comma fold yields the last one: that is the
        // component which the template hands out, so at least one is needed.
        pool->prefab = engine::Template<engine::Component>("view", [](engine::Builder& build) {
            engine::Builder view = build.Child("view");
            return engine::Ref<engine::Component>((view.Add<Parts>(), ...));
        });
        game.pieceCreatorPools.push_back({type, std::move(chipTypes), {}, std::move(pool)});
    }
};

// What carries the picture, and what became of it.
struct SeenTransform : engine::Component, TransformView {
    engine::Vec3 scale{1};
    float alpha = 1;
    std::string text;
    SpriteSortingSettings sorting;

    engine::Vec3 LocalPosition() const override { return object->LocalPosition(); }
    void SetLocalPosition(engine::Vec3 to) override { object->SetLocalPosition(to); }
    engine::Vec3 LocalScale() const override { return scale; }
    void SetLocalScale(engine::Vec3 to) override { scale = to; }
    void SetAlpha(float to) override { alpha = to; }
    void SetText(const std::string& to) override { text = to; }
    void SetSortingLayer(const SpriteSortingSettings& to) override { sorting = to; }
    void SetActive(bool active) override { object->SetActive(active); }
    void ForceRemoveFromGame() override { engine::Destroy(object); }
};

} // namespace ZVMatch3
