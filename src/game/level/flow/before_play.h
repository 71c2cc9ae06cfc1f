#pragma once
#include "engine/core/event.h"
#include "engine/core/interface_ref.h"
#include "game/base/game.h"

namespace game {

// What the player sees between the load of a level and its play. The level flow asks for it; the menus, which
// it does not know, answer.
struct BeforePlay {
    // What is new since he last played.
    class News {
    public:
        virtual bool NeedToShowOnboarding() const = 0;
        virtual void ShowOnboarding() = 0;

    protected:
        ~News() = default;
    };
    static inline InterfaceRef<News> news;
    static inline Event<> EventNewsEnded;  // he has seen all of it

    static inline Event<> EventMenuWanted;
    static inline Event<> EventStartLevel;  // he wants to play; somebody listens as long as he may
};

}  // namespace game
