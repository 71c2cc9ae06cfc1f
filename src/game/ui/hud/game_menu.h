#pragma once
#include <string>

#include "engine/core/event.h"
#include "engine/routines/routine.h"
#include "engine/scene/component.h"
#include "game/base/game.h"

namespace engine {
class CanvasGroup;
class Image;
class RectTransform;
struct Template;
}  // namespace engine

namespace game {

class UITextAnnouncer;
class UIWeaponButtonNode;

// The panel over the level during play: it flashes the screen, announces words and shows short flying
// messages. It fades out when the level ends, since the end has texts of its own.
class UIGameMenu final : public Component {
public:
    Ref<CanvasGroup> canvasGroup;
    Ref<UITextAnnouncer> textAnnouncer;
    Ref<Image> flash;                               // over the whole screen
    const Template* animationComingSoon = nullptr;  // a flying message, with a Text in it
    Ref<RectTransform> flyingParent;
    Ref<UIWeaponButtonNode> weaponButton;  // null: no template has one yet
    Vec3 soonShift{0};                     // canvas units, added to the position of each flying message

    Event<> EventSwitchWeaponButtonPressed;

    void Appear();
    void FlashScreenIfPossible();  // about three times a second at most: more can harm people
    void ShowTextAnnouncer(const std::string& text, Color color, bool big);
    // `position` is in canvas units from the parent's middle. There is one message at a time: a new one
    // replaces the last, and waits while the exit is being announced.
    void SetFlyingMessage(Vec3 position, const std::string& message);
    void DropFlyingMessage();

    void OnEnabled() override;

private:
    void Disappear();
    void OnSwitchWeapon() { EventSwitchWeaponButtonPressed(); }
    void Fly(Vec3 position, const std::string& message);

    Ref<SceneObject> flying_;
    RoutineHandle waiting_;
};

}  // namespace game
