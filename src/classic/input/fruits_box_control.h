#pragma once

#include "classic/input/control_assistant.h"

namespace classic {

// For boards with fruit boxes, in place of the plain control. From a box the finger draws a chain over other
// boxes and pieces, to any of the eight neighbours each time; pieces in a row must be alike. All of it goes
// when the finger leaves. Pieces are swiped as ever, but none stays chosen after its touch.
class FruitsBoxControl : public ControlAssistant {
public:
    // What a chain can hold.
    struct FruitsBoxDragEnable {
        enum class PutType { None, FruitsBox, Chip };
        PutType putType = PutType::None;
        engine::Ref<Slot> parentSlot;
        static FruitsBoxDragEnable On(engine::Ref<Slot> slot);
        bool MayFollow(const FruitsBoxDragEnable& last) const;
    };
    std::vector<FruitsBoxDragEnable> listPutToFruitsBoxDrag;
    std::vector<engine::Ref<engine::SceneObject>> listPutToFruitsBoxLineObject; // one for each link

    // The finger is there: the chain grows, or is cut back to it.
    void CheckPutFruitsBox(engine::Ref<Slot> slot);
    void CrushFruitsBox(); // the finger has left

protected:
    void Handle(const Finger& finger, bool hasCome) override;

private:
    void AddDrawPutFruitsBoxLine(const Slot& from, const Slot& to);
    void CutLines(size_t left);
};

} // namespace classic
