#pragma once
#include "game/base/singletons.h"

namespace game {

// Makes the hero sneak while an enemy is near.
class CrawlingModule final : public SingletonMono<CrawlingModule> {
public:
    float crawlRange = 3.5f;  // metres on the ground

    bool IsCrawling() const { return isCrawling_; }
    void EnableCrawling() { SetEnabled(true); }
    void DisableCrawling() { SetEnabled(false); }  // he goes on as he went

    void OnFrame() override;

private:
    bool isCrawling_ = false;
};

}  // namespace game
