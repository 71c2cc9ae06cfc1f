#include "framework/player/character/crawling_module.h"

#include "engine/scene/scene_object.h"
#include "framework/enemies/brain/enemy_collection.h"
#include "framework/player/character/character_animations.h"
#include "framework/vector2z.h"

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
