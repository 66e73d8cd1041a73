#pragma once

#include <map>
#include <utility>

#include "Classes/view/line_up/SoulCommands.h"
#include "Classes/widgets/SoulSprites.h"

namespace ZR {

// DragBoard holds the places of the manor's tab of souls, with a head on each, also an empty one.
// It finds the place under a finger, lets a head follow it and sends heads to their places; what a
// drop means is for CCMySoulLayer to say.
class DragBoard {
  public:
    struct Place {
        SoulPosition area = SOUL_IN_STOREHOUSE;
        ink::Ref<ink::Node> parent;
        ink::Point home;  // in the parent
        ink::Ref<MySoulTopSprite> head;

        SoulPlace Describe() const { return SoulPlace::Of(*head, area); }
    };

    // Places are counted within their area, from 0. They stay where they are in memory.
    void Put(SoulPosition area, int index, ink::Node& parent, ink::Point home,
             const ink::Ref<MySoulTopSprite>& head);
    Place* At(SoulPosition area, int index);  // null where nothing was put
    Place* Under(ink::Point inWindow);

    // The head leaves its parent for one that shows it above all others.
    static void Carry(const Place& place, ink::Node& above, ink::Point inWindow);
    static void SendHome(const Place& place);
    // A ball's number stays with the ball.
    static void Exchange(Place& one, Place& other);

  private:
    std::map<std::pair<SoulPosition, int>, Place> m_Places;
};

}  // namespace ZR
