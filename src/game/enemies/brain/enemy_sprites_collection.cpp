#include "game/enemies/brain/enemy_sprites_collection.h"

#include "engine/canvas/icons.h"
#include "game/enemies/brain/enemy_fsm.h"

namespace game {

std::shared_ptr<Sprite> EnemySpritesCollection::GetEnemySprite(const EnemyFSM* target, bool big) {
    constexpr int kSmall = 128, kBig = 256;  // pixels
    const bool known = target && Icons::Has(target->id);
    return Icons::Get(known ? target->id : "enemy", target && big ? kBig : kSmall);
}

}  // namespace game
