#include "game/feel/crawling_module.h"

#include "engine/scene/scene_object.h"
#include "game/base/vector2z.h"
#include "game/character/character_animations.h"
#include "game/character/player_stats_handler.h"
#include "game/enemies/brain/enemy_collection.h"

namespace game {

void CrawlingModule::OnCreated() { animations_ = GetComponent<CharacterAnimations>(); }

bool CrawlingModule::IsCrawling() const { return animations_->IsCrawling(); }

void CrawlingModule::OnFrame() {
    if (PlayerStatsHandler::instance->Dead()) return;  // another gait would interrupt the hero's revival
    const EnemyFSM* enemy = EnemyCollection::instance->GetNearest(Object().Position());
    const bool near =
        enemy &&
        (Vector2z(enemy->HitBone().Position()) - Vector2z(Object().Position())).Magnitude() < crawlRange;
    if (near != IsCrawling()) animations_->SetCrawling(near);
}

}  // namespace game
