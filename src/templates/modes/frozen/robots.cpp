#include "templates/modes/frozen/robots.h"

#include "engine/canvas/drawing.h"
#include "engine/canvas/icons.h"
#include "templates/enemies/robots/robots.h"
#include "templates/widgets/look.h"

namespace game {
namespace {
constexpr Vec2 kCard{200, 200};  // canvas units

struct Guard {
    LockColorType color;
    const EnemyKind& robot;
    Color paint;
};
const Guard kGuards[] = {
    {LockColorType::Red, kRedRobot, Color::Hex(0xe03a34)},
    {LockColorType::Yellow, kYellowRobot, Color::Hex(0xffc53d)},
    {LockColorType::Green, kGreenRobot, Color::Hex(0x3fbf5a)},
    {LockColorType::Blue, kBlueRobot, Color::Hex(0x2f8fff)},
    {LockColorType::Purple, kPurpleRobot, Color::Hex(0xa04dff)},
};

// The robot's icon: a helmet with a visor over square shoulders.
void DrawRobot(Drawing& d, Color color) {
    const Color dark = Lerp(color, kInk, 0.35f);
    d.Shrink(0.94f, {50, 0});
    d.Fill(Contour::RoundRect(8, -20, 84, 48, 14), dark, kInk);
    d.Fill(Contour::RoundRect(2, 4, 24, 26, 8), color, dark);
    d.Fill(Contour::RoundRect(74, 4, 24, 26, 8), color, dark);
    d.Fill(Contour::RoundRect(18, 20, 64, 68, 22), color, dark);
    d.Fill(Contour::RoundRect(24, 42, 52, 22, 10), Color::Hex(0x1d2233));
    for (const float x : {34.0f, 54.0f}) d.Fill(Contour::RoundRect(x, 48, 12, 9, 4), Color::Hex(0xfff3a8));
    d.Fill(Contour::RoundRect(36, 26, 28, 6, 3), kInk);
    d.Rim(4.5f, kInk);
}

std::shared_ptr<Sprite> Portrait(const Guard& guard) {
    const std::string& name = guard.robot.id;
    if (!Icons::Has(name)) Icons::Register(name, [&guard](Drawing& d) { DrawRobot(d, guard.paint); });
    return Icons::Get(name, 256);
}

const Template kRobotCard{"Robot card", [](SceneObject& object) {
                              RectTransform& card = object.AddComponent<RectTransform>().SetSizeDelta(kCard);
                              AddIcon(card, "person", kCard.y * 0.86f);
                          }};
}  // namespace

const RobotsCollection& Robots() {
    static const RobotsCollection collection = [] {
        RobotsCollection all;
        all.uiRobotCard = &kRobotCard;
        for (const Guard& guard : kGuards) {
            all.robots.push_back({guard.color, &guard.robot.prefab});
            all.robotsSprites.push_back({guard.color, Portrait(guard)});
        }
        return all;
    }();
    return collection;
}

Color ColorOfLock(LockColorType color) {
    for (const Guard& guard : kGuards)
        if (guard.color == color) return guard.paint;
    return kWhite;
}

}  // namespace game
