#pragma once

#include <vector>

#include "engine/callback.h"
#include "engine/node.h"
#include "engine/touch.h"

namespace ZR {

// Carousel turns some nodes of one parent through each other's places: the arena's opponents, the
// card packs. The one in front is bright, the others are grey and smaller. A turn takes a quarter
// of a second, and meanwhile no other begins.
//
//   const Carousel::Options options{.places = {{1, 3}, {0.5f, 2}, {0.5f, 1}}};
//   m_pCarousel = ink::make<Carousel>(cards, options);
class Carousel : public ink::Object {
  public:
    // From the front on, in the way of a turn to the right.
    struct Place {
        float scale;
        int z;
        int zAfterLeftTurn = z;
    };
    struct Options {
        std::vector<Place> places;  // one for each node
        float tintDelay = 0;        // seconds into a turn at which the colours change
        ink::Callback<> stopped = {};
    };
    enum Way { LEFT = -1, NOWHERE = 0, RIGHT = 1 };

    // Where the nodes stand now are the places, the first one's in front. They are tinted at once,
    // but keep their scales and z until the first turn.
    Carousel(std::vector<ink::Ref<ink::Node>> nodes, Options options);

    // NOWHERE plays the present arrangement again.
    void Turn(Way way);
    // Turns the way that the touch's last step went. The caller knows which steps count
    // (IsDragStep) and where.
    void Swipe(const ink::Touch& touch);

    bool IsTurning() const { return m_IsTurning; }
    int GetFront() const;  // the node's index; it changes as a turn begins
    const Place& GetPlace(int node) const { return m_Options.places.at(PlaceOf(node)); }

  private:
    int PlaceOf(int node) const;
    void Tint();
    void Stop();

    std::vector<ink::Ref<ink::Node>> m_Nodes;
    std::vector<ink::Point> m_Positions;
    Options m_Options;
    int m_Turn = 0;
    bool m_WentLeft = false;
    bool m_IsTurning = false;
};

}  // namespace ZR
