#pragma once
#include "engine/core/event.h"
#include "engine/core/interface_ref.h"
#include "game/base/game.h"

namespace game {

// Lets the level flow show menus between the load of a level and its play, although it does not know them: it
// raises or awaits these events, and the menus do the rest.
struct BeforePlay {
    // Shows the player what is new since he last played.
    class News {
    public:
        virtual bool NeedToShowOnboarding() const = 0;
        virtual void ShowOnboarding() = 0;

    protected:
        ~News() = default;
    };
    static inline InterfaceRef<News> news;
    static inline Event<> EventNewsEnded;  // the player has seen everything new

    static inline Event<> EventMenuWanted;
    static inline Event<> EventStartLevel;  // the player wants to play; has a listener only while he may
};

}  // namespace game
