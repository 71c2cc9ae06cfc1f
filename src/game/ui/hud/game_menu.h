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

// The panel of play: it flashes, announces and lets short messages fly. The level's end has words of its own,
// so the panel goes with play.
class UIGameMenu final : public Component {
public:
    Ref<CanvasGroup> canvasGroup;
    Ref<UITextAnnouncer> textAnnouncer;
    Ref<Image> flash;                               // over the whole screen
    const Template* animationComingSoon = nullptr;  // one flying message, with a text in it
    Ref<RectTransform> flyingParent;
    Ref<UIWeaponButtonNode> weaponButton;  // optional
    Vec3 soonShift{0};                     // canvas units, added to where a message is wanted

    Event<> EventSwitchWeaponButtonPressed;

    void Appear();
    void FlashScreenIfPossible();  // three times a second at most: more can harm people
    void ShowTextAnnouncer(const std::string& text, Color color, bool big);
    // Canvas units from the parent's middle. One at a time: the last one counts, and it waits until the
    // exit has been announced.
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
