#pragma once
#include <fstream>
#include "engine/core/time.h"
#include "engine/input/input.h"
#include "engine/scene/scene_object.h"
#include "game/base/game.h"
namespace game {
class Recorder final : public Component {
public:
    void OnFrame() override {
        static std::ofstream out(std::getenv("RECORD") ? std::getenv("RECORD") : "/dev/null");
        for (const Touch& t : Input::Touches()) {
            Vec2 p = t.position / Input::ScreenSize();
            p.y = 1 - p.y;
            if (t.phase == TouchPhase::Began)
                out << Time::Tick() << " press " << p.x << " " << p.y << "\n";
            else if (t.phase == TouchPhase::Ended)
                out << Time::Tick() << " release\n";
            else if (t.phase == TouchPhase::Moved)
                out << Time::Tick() << " move " << p.x << " " << p.y << "\n";
            break;
        }
        out.flush();
    }
};
}  // namespace game
