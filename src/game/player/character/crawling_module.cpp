#include "game/player/character/crawling_module.h"

#include "engine/scene/scene_object.h"
#include "game/base/vector2z.h"
#include "game/enemies/brain/enemy_collection.h"
#include "game/player/character/character_animations.h"

namespace game {

void CrawlingModule::OnFrame() {
    const EnemyFSM* enemy =
        EnemyCollection::instance ? EnemyCollection::instance->GetNearest(Object().Position()) : nullptr;
    const bool near =
        enemy &&
        (Vector2z(enemy->HitBone().Position()) - Vector2z(Object().Position())).Magnitude() < crawlRange;
    if (near == isCrawling_) return;
    isCrawling_ = near;
    GetComponent<CharacterAnimations>()->AnimateMovement(near);
}

}  // namespace game
