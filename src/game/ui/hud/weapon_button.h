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

// Changes the hero's weapon in the middle of a level, for modes that give him two.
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
