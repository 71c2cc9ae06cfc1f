#pragma once
#include "engine/core/event.h"
#include "engine/scene/component.h"
#include "game/base/game.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

namespace game {

class PlayerItem;
class UIButton;

// A button for changing the hero's weapon in the middle of a level. No mode has one yet.
class UIWeaponButtonNode final : public Component {
public:
    Event<> EventSwitchWeaponButtonPressed;

    Ref<UIButton> weaponBtn;

    void OnCreated() override;

private:
    void OnClick() { EventSwitchWeaponButtonPressed(); }
};

// Shows a weapon by picture and name.
class UIDefaultWeaponCard final : public Component {
public:
    Ref<Image> weaponImage;
    Ref<Text> weaponName;

    void Build(const PlayerItem& weapon);
};

}  // namespace game
