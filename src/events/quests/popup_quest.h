#pragma once

#include <vector>

#include "core/popups/popup_base.h"
#include "core/scenes/countdown_text.h"
#include "core/scenes/particle_utilities.h"
#include "core/scenes/ui_edge_snap_position.h"
#include "engine/template.h"
#include "events/looks/quests_look.h"
#include "events/quests/quest.h"

namespace game {

// The ten quests of the day. A finished one pays gems, more after an ad; an ad also changes an unfinished
// one. Three chests open by themselves on the way.
class PopupQuest : public Popup::PopupBase {
public:
    void OnClaim(int row);
    void OnClaimX2(int row);
    void OnRefresh(int row);
    void UnboxProgress(int chest);
    void UpdateAllQuestViews(); // and a chest that was reached opens a moment later
    void CloseButtonPressed() { CloseInternal(); }

    void Created() override;
    void Show() override;
    void Close(bool forceDestroying) override { AnimateClose(forceDestroying); }

    QuestsLook look;
    std::vector<QuestRow> rows;
    engine::Ref<CountdownText> countdown;
    engine::Ref<CollectParticles> collectParticles; // gems, on their way to the counter

private:
    static std::shared_ptr<Quest> QuestOf(int row);
    void Claim(const std::shared_ptr<Quest>& quest, int multiplier);
    void ShowClaimed(int gemsBefore, int reward, engine::Vec3 from);
    void ShowChests();
    void ScrollToFinishedQuest();
    void GemsChanged(const std::any&);
    void CloseWhenPossible(); // once no gems are flying
    engine::Routine PlayGemSounds(int count);

    bool canClaim = true; // no gems are flying
    UIEdgeSnapPosition currentGemEdgeSnap;
};

extern const engine::Template<PopupQuest> PopupQuestTemplate;

} // namespace game
