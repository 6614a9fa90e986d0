/*
 * Shakes something by adding an offset to its place. The swings are drawn by chance once, when the
 * tween is made; each Apply finds the present swing and eases along it. Shakes of the same target
 * share one Displacement, in which each changes only its own part of the sum, so they add up and
 * can end in any order.
 */
#include "engine/app.h"
#include "engine/draw/camera.h"
#include "engine/motion/tween.h"

namespace engine {
namespace {

// How far all the shakes of one thing move it together. Whoever else moves it meanwhile moves its place of
// rest.
struct Displacement {
    // `rest` is the place without shaking, `sum` the offsets of all shakes, `shown` what was
    // written last.
    Vec3 rest{0}, sum{0}, shown{0};
};

struct Displacements {
    std::vector<std::pair<const void*, std::weak_ptr<Displacement>>> all;

    std::shared_ptr<Displacement> Of(const void* target, Vec3 now) {
        // The shakes own a displacement; here it is only watched. Those whose shakes are over go
        // first, so that lock finds something and a new thing at the same address doesn't get an
        // old one.
        std::erase_if(all, [](const auto& each) { return each.second.expired(); });
        for (const auto& [whose, displacement] : all)
            if (whose == target) return displacement.lock();
        auto made = std::make_shared<Displacement>(Displacement{now, Vec3(0), now});
        all.emplace_back(target, made);
        return made;
    }
};

struct Swing {
    float until; // share of the time
    Vec3 to;
};

std::vector<float> SwingEnds(int count, bool fadeOut) {
    // Fading swings become slower too.
    std::vector<float> ends(count);
    // Three fading swings last 1, 2 and 3 parts of 6 and end at 0.17, 0.5 and 1. The count must be
    // above 0.
    float sum = 0;
    for (int i = 0; i < count; i++) {
        sum += fadeOut ? i + 1.0f : 1.0f;
        ends[i] = sum;
    }
    for (float& end : ends) end /= sum;
    return ends;
}

std::vector<Swing> ShakeSwings(const ShakeSettings& settings, float duration) {
    Random& random = App::Get().freeRandom;
    // Two at least: one swing out and the last one back to rest.
    const int count = std::max(2, int(settings.vibrato * duration));
    std::vector<Swing> swings;
    float angle = random.Range(0.0f, 360.0f);
    for (float end : SwingEnds(count, settings.fadeOut)) {
        // Four fading swings reach 1, 0.75 and 0.5 of the strength; the last is set to 0 below.
        const float size = settings.fadeOut ? 1 - float(swings.size()) / count : 1;
        const float radians = angle * Pi / 180;
        const Vec3 direction(std::cos(radians), std::sin(radians), random.Range(-1.0f, 1.0f));
        swings.push_back({end, direction * settings.strength * size});
        angle += 180 + random.Range(-settings.randomness, settings.randomness);
    }
    swings.back().to = Vec3(0);
    return swings;
}

template <class T, class Get, class Set>
class SwingTween final : public TweenBody {
public:
    SwingTween(Ref<T> target, std::vector<Swing> swings, Get get, Set set)
        : target(target), swings(std::move(swings)), get(get), set(set) {
        ease = Ease::Linear; // each swing has its own
    }

    bool IsAlive() const override { return bool(target); }
    const void* Target() const override { return detail::Identity(target.Get()); }

    void Apply(float share) override {
        auto next = std::ranges::find_if(swings, [&](const Swing& s) { return share < s.until; });
        Vec3 offset(0);
        if (next != swings.end()) {
            Swing from = next == swings.begin() ? Swing{0, Vec3(0)} : next[-1];
            offset = LerpUnclamped(from.to, next->to,
                                   Eased(Ease::OutQuad, InverseLerp(from.until, next->until, share)));
        }
        Vec3 now = get(*target);
        // Fetched at the first step, so rest is where the thing is when the shaking begins.
        if (!common) common = App::Get().Own<Displacements>().Of(Target(), now);
        // Another value than the one written last means that someone else has set it: with 1 shown
        // but 5 found, rest becomes 5.
        if (now != common->shown) common->rest = now;
        // Going from an own offset of 0.2 to 0.5 adds 0.3 and leaves the other shakes' share
        // alone.
        common->sum += offset - own;
        own = offset;
        common->shown = common->rest + common->sum;
        if (share >= 1 && common.use_count() == 1) common->shown = common->rest; // free of rounding
        set(*target, common->shown);
        // Lets the displacement expire with its last shake; `own` is 0 by now, as no swing ends
        // after 1.
        if (share >= 1) common.reset();
    }

private:
    Ref<T> target;
    std::vector<Swing> swings;
    Get get;
    Set set;
    std::shared_ptr<Displacement> common;
    Vec3 own{0};
};

template <class T, class Get, class Set>
Tween Swinging(Ref<T> target, float duration, const ShakeSettings& settings, Get get, Set set) {
    return detail::Launch(
        std::make_shared<SwingTween<T, Get, Set>>(target, ShakeSwings(settings, duration), get, set),
        duration);
}

} // namespace

Tween Shake(Posed what, float duration, const ShakeSettings& settings) {
    // The local position, so that a moving parent is not taken for a change from outside.
    return Swinging(
        what.object, duration, settings, [](SceneObject& o) { return o.LocalPosition(); },
        [](SceneObject& o, Vec3 position) { o.SetLocalPosition(position); });
}

Tween ShakeView(Ref<Camera> camera, float duration, const ShakeSettings& settings) {
    return Swinging(
        camera, duration, settings, [](Camera& c) { return c.shakePosition; },
        [](Camera& c, Vec3 position) { c.shakePosition = position; });
}

} // namespace engine
