#include "game/player/feel/crawling_module.h"

#include "engine/scene/scene_object.h"
#include "game/base/vector2z.h"
#include "game/enemies/brain/enemy_collection.h"
#include "game/player/character/character_animations.h"

namespace game {

void CrawlingModule::OnCreated() { animations_ = GetComponent<CharacterAnimations>(); }

bool CrawlingModule::IsCrawling() const { return animations_->IsCrawling(); }

void CrawlingModule::OnFrame() {
    const EnemyFSM* enemy = EnemyCollection::instance->GetNearest(Object().Position());
    const bool near =
        enemy &&
        (Vector2z(enemy->HitBone().Position()) - Vector2z(Object().Position())).Magnitude() < crawlRange;
    if (near != IsCrawling()) animations_->SetCrawling(near);
}

}  // namespace game
