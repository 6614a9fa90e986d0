#pragma once

#include <string>
#include <vector>

#include "core/popups/popup_base.h"
#include "core/scenes/countdown_text.h"
#include "engine/template.h"
#include "events/looks/collector_look.h"

namespace game {

// The collector's jar and its shelf of rewards. What was collected since the last time flies in first, and
// two bars follow: one within the current segment, and one past all rewards, which it unlocks.
class PopupCollector : public Popup::PopupBase {
public:
    void OnCollectorPackClaim(int index);
    void ResetCollectorWithAds();
    void CloseButtonPressed() { CloseInternal(); }

    void Show() override;
    void Close(bool forceDestroying) override { AnimateClose(forceDestroying); }

    CollectorLook look;
    std::vector<CheckpointCard> collectorPacks;
    engine::Ref<CountdownText> countdown;
    engine::Ref<engine::ui::Image> collectorItem; // the bundle that flies in
    engine::Ref<engine::ui::Text> collectorItemCount;

private:
    bool IsPeriodShown() const; // else a new one has begun meanwhile
    void EndPeriod();
    void ShowSettled();
    void ShowReset(); // once all is claimed
    void ShowPack(int index, bool isLocked);
    void ShowSegment(int count, int size);
    void PulseItem();

    engine::Routine Open();
    engine::Routine Introduce();
    engine::Routine ShowCollectedItems();
    engine::Routine FlyIn(int count);
    engine::Routine FillSegments(int from, int added);
    engine::Routine PassCheckpoints();
    engine::Routine Unlock(int index);

    bool canClick = false;   // rewards can be taken
    std::string shownPeriod; // when it ends
};

extern const engine::Template<PopupCollector> PopupCollectorTemplate;

// Explains it, the first time.
class PopupIntroduceCollector : public Popup::PopupBase {
public:
    void OkPressed() { CloseInternal(); }

    void Show() override;
    void Close(bool forceDestroying) override { AnimateClose(forceDestroying); }

    CollectorIntroductionLook look;
};

extern const engine::Template<PopupIntroduceCollector> PopupIntroduceCollectorTemplate;

} // namespace game
