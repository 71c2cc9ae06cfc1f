#pragma once

namespace game {

// How the main menu appears over a level.
struct MainMenuParameters {
    bool Instantly = false;        // without fading in
    bool WithMenuButtons = false;  // heroes, shop, missions and events can be reached
    bool WithPlayButton = false;   // a button starts the level, not the stick
};

}  // namespace game
