/*
 * Plays the finale of a finished room as a timed coroutine. Setup has to come first: it stores the
 * items, the variant each one has and a burst for every sprite, and Return later reads these by
 * the same indices. PlayCoroutine then brightens the room through one shared material, sets the
 * items to their default variant, brings them back in list order and ends with a flash. Parts get
 * materials of their own while they return, so the shared one is put back before that flash.
 */
#include "home/hud/post_decor_complete_effect.h"

#include "core/basics/execute_utility.h"
#include "core/sound/audio_manager.h"
#include "engine/draw/camera.h"
#include "engine/draw/pictures.h"
#include "engine/motion/tween.h"
#include "home/items/design_item_effect.h"

namespace Decor {

using engine::Material;
using engine::MaterialPtr;
using engine::Ref;
using engine::Seconds;
using game::AudioClipId;
using game::AudioManager;

namespace {

// The tween keeps only the pointer to the name, so the name must outlive it; the string literals
// passed here do.
engine::Tween AnimateFloat(const MaterialPtr& material, const char* name, float to, float seconds) {
    return engine::AnimateField(
        material, [name](Material& m) { return m.GetFloat(name); },
        [name](Material& m, float value) { m.SetFloat(name, value); }, to, seconds);
}

engine::Tween Brighten(const MaterialPtr& material, float to, float seconds) {
    return AnimateFloat(material, "_Brightness", to, seconds);
}

} // namespace

// The entries of sparkles follow the order of the items and of their subVisualSpriteRenderers,
// which is how Return finds the burst of a part.
void PostDecorCompleteEffect::Setup(const std::vector<Ref<DesignItemView>>& all) {
    items = all;
    cachedVariantIndices.clear();
    sparkles.clear();
    for (const auto& item : items) {
        cachedVariantIndices.push_back(item->primaryData->variantIndex);
        auto& ofItem = sparkles.emplace_back();
        for (const auto& part : item->subVisualSpriteRenderers) {
            const auto system = engine::Instantiate(particleEffectSample, object);
            AimBurst(*system, part, minEmitCount, maxEmitCount, particleCountEvaluator);
            ofItem.push_back(system);
        }
    }
}

void PostDecorCompleteEffect::SetMaterial(const MaterialPtr& material, bool createCopy) const {
    for (const auto& item : items) {
        // One copy is shared by the parts of an item. A null material is handed on as null even
        // when copies are wanted.
        const auto its = createCopy && material ? std::make_shared<Material>(*material) : material;
        for (const auto& part : item->subVisualSpriteRenderers) part->material = its;
    }
}

engine::Routine PostDecorCompleteEffect::PlayCoroutine(float delayTime) {
    co_await Seconds{delayTime};
    brightMaterial = std::make_shared<Material>();
    SetMaterial(brightMaterial);
    ShowTitle();
    // Begins after 0.35 s and takes 0.5 s, so the sound comes at 0.85 s, while the coroutine is in
    // its long wait below.
    Brighten(brightMaterial, 1.075f, 0.5f).SetDelay(0.35f).OnComplete([] {
        AudioManager::Play_SFX(AudioClipId::DecorComplete);
    });
    // FallBack shows these sprites about 6 s from now, so the title's time is used to fetch them.
    for (const auto& item : items)
        for (const SubVisual& part : item->subVisuals) engine::ReadAhead(part.defaultVariant.sprite);
    co_await Seconds{5.5};

    // Behind a flash the room becomes what it was.
    Brighten(brightMaterial, 2, 1);
    // Starts when the rise to 2 ends after 1 s, and takes as long to come down. FallBack runs at
    // 0.5 s, halfway through the rise.
    Brighten(brightMaterial, 1, 1).SetDelay(1);
    HideTitle();
    co_await Seconds{0.5};
    FallBack();
    co_await Seconds{3};

    Brighten(brightMaterial, 1, 0.5f);
    float interval = 0.5f;
    for (size_t i = 0; i < items.size(); i++) {
        Return(i);
        co_await Seconds{interval};
        // The items come faster and faster: the waits are 0.5, 0.4 and 0.3 s, then 0.25 s for the
        // rest, so five items take 1.7 s.
        interval = std::max(interval - 0.1f, 0.25f);
    }
    co_await Seconds{0.5};

    // Return left the parts with materials of their own, and Flash animates only the shared one.
    SetMaterial(brightMaterial);
    Flash();
    co_await Seconds{0.15};
    AudioManager::Play_SFX(AudioClipId::BrightStart);
    brightEffect->SetActive(true);
    co_await Seconds{4.5};
    SetMaterial(nullptr);
}

// ---- the title

void PostDecorCompleteEffect::ShowTitle() const {
    const auto camera = engine::Camera::Main();
    const float half = camera ? camera->size : 25;
    // The title grows with the view: a camera size of 25 gives a scale of 1.8, and 50 gives 3.6.
    textEffect->object->SetLocalScale(engine::Vec3(1.8f * half / 25));
    textEffect->object->SetActive(true);
    const engine::Vec3 place = confettiParticleSystem->object->Position();
    confettiParticleSystem->object->SetPosition({place.x, -half, place.z});
    confettiParticleSystem->Play();
}

void PostDecorCompleteEffect::HideTitle() const {
    game::DelayDo(textEffect->object, Seconds{1}, [title = textEffect] { title->object->SetActive(false); });
}

// ---- things go, and come back

void PostDecorCompleteEffect::FallBack() const {
    for (const auto& item : items) {
        item->primaryData->keptVariant = item->primaryData->variantIndex; // what is saved meanwhile
        item->SetVariant(DesignItemView::DefaultVariantIndex);
        // An item without a default variant had nothing in its place before, so it stays hidden
        // until Return.
        item->SetVisualActive(item->HasDefaultVariant());
    }
}

void PostDecorCompleteEffect::Return(size_t index) {
    DesignItemView& item = *items[index];
    std::vector<const engine::Sprite*> before;
    // Read before SetVariant changes the sprites, because BlendIn needs the old one to blend from.
    // The parts must keep their number and order across that call, as they are matched by index.
    for (const auto& part : item.subVisualSpriteRenderers) before.push_back(part->sprite);
    item.SetVariant(cachedVariantIndices[index]);
    // Dropped only after the chosen variant is set again, so that one of the two holds the
    // player's choice at any moment.
    item.primaryData->keptVariant.reset();
    item.SetVisualActive(true);
    for (size_t i = 0; i < before.size(); i++) {
        engine::SpriteRenderer& part = *item.subVisualSpriteRenderers[i];
        if (item.effectType == DesignItemEffectType::HorizontalBlendWithParticle) {
            BlendIn(part, before[i], sparkles[index][i]);
            continue;
        }
        // A material for this part alone, so that its glow doesn't brighten the rest of the room.
        part.material = std::make_shared<Material>();
        Brighten(part.material, 1.15f, 0.5f).SetEase(itemBrightCurve);
        if (item.effectType == DesignItemEffectType::OnlyParticle) continue;
        part.object->SetLocalScale(engine::Vec3(0.8f));
        engine::Scale(part.object, 1, 0.25f).SetEase(engine::Ease::OutBack);
        sparkles[index][i]->Play();
        AudioManager::Play_SFX(AudioClipId::ItemApply);
    }
}

// Blends from the old sprite to the new one by driving _Progress to 1 in 0.6 s, and plays the
// burst and the sound only when that is done.
void PostDecorCompleteEffect::BlendIn(engine::SpriteRenderer& part, const engine::Sprite* before,
                                      Ref<engine::ParticleSystem> burst) {
    const auto blend = std::make_shared<Material>("Blend");
    blend->SetTexture("_SourceTex", BlendSource(before));
    part.material = blend;
    Brighten(blend, 1.15f, 0.6f).SetEase(itemBrightCurve);
    AnimateFloat(blend, "_Progress", 1, 0.6f)
        .OnComplete(&part, [burst, blend, after = brightMaterial](engine::SpriteRenderer& part) {
            // The part may have been given another material during the blend, and that one must
            // not be overwritten.
            if (part.material == blend) part.material = after;
            if (burst) burst->Play();
            AudioManager::Play_SFX(AudioClipId::ItemApply);
        });
}

void PostDecorCompleteEffect::Flash() const {
    engine::Animate(0, 1, brightDuration, brightMaterial, [](Material& room, float strength) {
        // With the default curve, strength goes from 0 to 1 and back. At its peak the brightness
        // is 1.135 and the blue channel about 0.82, a warm tint; at 0 both are neutral again.
        room.SetFloat("_Brightness", 1 + 0.135f * strength);
        room.SetColor("_BrightColor", {1, 1, 1 - 0.17647f * strength, 1});
    }).SetEase(brightCurve);
}

} // namespace Decor
