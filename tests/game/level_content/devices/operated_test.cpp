#include "engine/canvas/image.h"
#include "engine/render/effects/world_text.h"
#include "engine/render/mesh_renderer.h"
#include "game/level_content/devices/lasers_trap.h"
#include "game/level_content/devices/mini_game_terminal.h"
#include "game/level_content/minigames/code_mini_game.h"
#include "game/level_content/minigames/shade_and_blur.h"
#include "support/furnished_floor.h"

// Who works buttons and terminals, and what that does.
namespace game {
namespace {

class OperatedTest : public FurnishedFloor {
protected:
    static constexpr Vec3 kMat{10, 0, 10};

    LasersTrap& PutLaser(const char* circuit) {
        return Put<LasersTrap>(
            "laser", kZero, R"({"way": [[20, 20], [22, 20]], "circuit": ")" + std::string(circuit) + "\"}");
    }
};

TEST_F(OperatedTest, AButtonCutsThePowerOfItsCircuitUnderTheHerosFeet) {
    PutHero(kAway);
    const LasersTrap& wired = PutLaser("blue");
    const LasersTrap& other = PutLaser("green");
    Put("button", kMat, R"({"circuit": "blue"})");
    Pass(0.1f);
    AddGuard(kMat);
    Pass(0.5f);
    EXPECT_TRUE(wired.IsActive()) << "a guard steps on it";
    PutHero(kMat);
    Pass(0.5f);
    EXPECT_FALSE(wired.IsActive());
    EXPECT_EQ(wired.deactivatedWires.front()->SharedMaterial(), wired.deactivatedMat);
    EXPECT_TRUE(other.IsActive());
}

TEST_F(OperatedTest, ANoteTellsTheCodeOfAKeypad) {
    const auto& terminal = Put<DeviceDisablerMiniGame>("terminal", kMat, R"({"note": [[12, 12]]})");
    const auto& keypad = dynamic_cast<const CodeMiniGame&>(*terminal.minigame);
    EXPECT_EQ(keypad.winCode.size(), 4);
    EXPECT_EQ(terminal.codeText->text, keypad.winCode);
}

TEST_F(OperatedTest, ATerminalOpensForTheHeroWhoStopsBeforeIt) {
    struct Situation {
        const char* what;
        float seconds;
        bool opens, isSolved;
        bool knowsCodes = false;
    };
    const Situation situations[] = {
        {.what = "runs by", .seconds = 0.15f},
        {.what = "stops", .seconds = 0.4f, .opens = true},
        {.what = "knows all codes", .seconds = 0.1f, .isSolved = true, .knowsCodes = true},
    };
    for (const Situation& situation : situations) {
        const TableRow row(situation.what);
        PutHero(kAway);
        const LasersTrap& laser = PutLaser("blue");
        auto& terminal =
            Put<DeviceDisablerMiniGame>("terminal", kMat + kForward * 0.95f, R"({"circuit": "blue"})");
        if (situation.knowsCodes) terminal.EnableMiniGameSkip();
        int solved = 0;
        terminal.minigame->EventCompleted.Add(&terminal, [&] { ++solved; });
        Pass(0.1f);
        PutHero(kMat);
        Pass(situation.seconds);
        PutHero(kMat - kForward * 2.0f);
        Pass(0.5f);
        EXPECT_EQ(UICodeMiniGame::instance->IsOpen(), situation.opens);
        EXPECT_EQ(Gameplay::going, !situation.opens);
        EXPECT_EQ(laser.IsActive(), !situation.isSolved);
        EXPECT_EQ(solved, situation.isSolved);
        if (situation.opens) UICodeMiniGame::instance->Quit();
        Pass(0.5f);
        EXPECT_TRUE(Gameplay::going);
        EXPECT_FALSE(UIShadeAndBlur::instance->shadeImage->Enabled()) << "the level stays dark";
    }
}

}  // namespace
}  // namespace game
