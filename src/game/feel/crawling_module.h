#pragma once
#include "game/base/singletons.h"

namespace game {

class CharacterAnimations;

// Makes the hero sneak while an enemy is near.
class CrawlingModule final : public SingletonMono<CrawlingModule> {
public:
    float crawlRange = 3.5f;  // metres on the ground

    bool IsCrawling() const;
    void EnableCrawling() { SetEnabled(true); }
    void DisableCrawling() { SetEnabled(false); }  // the hero keeps his present gait

    void OnCreated() override;
    void OnFrame() override;

private:
    Ref<CharacterAnimations> animations_;
};

}  // namespace game
