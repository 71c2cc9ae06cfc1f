#include "game/ui/hud/weapon_button.h"

#include "engine/canvas/image.h"
#include "engine/canvas/text.h"
#include "game/player/inventory/player_item.h"
#include "game/widgets/button.h"

namespace game {

void UIWeaponButtonNode::OnCreated() {
    if (weaponBtn) weaponBtn->Clicked.Add<&UIWeaponButtonNode::OnClick>(this);
}

void UIDefaultWeaponCard::Build(const PlayerItem& weapon) {
    weaponImage->sprite = weapon.Sprite();
    weaponName->text = weapon.ItemName().Value();
}

}  // namespace game
