#include "game/player/inventory/shown_hero.h"

#include "engine/physics/layers.h"
#include "engine/render/body_renderer.h"
#include "engine/scene/world.h"
#include "game/character/character_animations.h"
#include "game/character/color_changer.h"
#include "game/character/skin_host.h"
#include "game/economy/heroes/hero_skin.h"
#include "game/player/inventory/player_weapon.h"
#include "game/weapons/visuals/weapon_visual.h"

namespace game {
void ShownHero::Dress(const HeroSkin& skin, std::initializer_list<const PlayerWeapon*> weapons) {
    PutWeaponsAway();
    skin.SetWithoutWeapon(*host);
    PlayerColorChanger::ClearMaterial(host->BodyRenderer());
    for (const Ref<Renderer>& renderer : host->additionalRenderers)
        if (renderer) PlayerColorChanger::ClearMaterial(*renderer);
    for (const PlayerWeapon* weapon : weapons) {
        if (!weapon) continue;
        weapons_.push_back(&PlayerWeapon::CreateWeaponForUI(*weapon, *host, *animations));
        const WeaponVisual& visual = weapons_.back()->Visual();
        SceneObject& model = visual.Object();
        model.SetLocalRotation(model.LocalRotation() * FromEuler(visual.parts.shownTurn));
    }
    host->Object().SetLayerOfAll(layers::kInterface);
}

void ShownHero::PutWeaponsAway() {
    for (const Ref<PlayerWeapon>& weapon : std::exchange(weapons_, {})) {
        if (!weapon) continue;
        weapon->Visual().DestroySelf();
        engine::Destroy(weapon->Object());
    }
}

bool ShownHero::HoldsWithTwoHands() const {
    return !weapons_.empty() && weapons_.front() && weapons_.front()->Visual().TwoHanded();
}

}  // namespace game
