#include "templates/ui/event_bar.h"

#include "game/screens/counters/currency_adder.h"
#include "game/screens/counters/event_progress_bar.h"
#include "game/widgets/lock.h"
#include "templates/widgets/look.h"
#include "templates/widgets/overlays.h"

namespace game {
namespace {
constexpr Vec2 kBar{820, 170};
constexpr float kFace = 190, kShard = 84;
constexpr int kFlightsAtOnce = 5;
}  // namespace

UIEventProgressBar& AddEventProgressBar(RectTransform& parent, Vec2 position) {
    RectTransform& place = AddRect(parent, "Event hero").SetSizeDelta(kBar).SetAnchoredPosition(position);
    RectTransform& root = AddRect(AddRect(place, "Scaled").Stretch(), "Root").Stretch();
    AddCard(AddRect(root, "Card").Stretch());
    Image& face = AddIcon(root, "person", kFace, {0, 0.5f}, {70, 14});
    RectTransform& name = AddRect(root, "Name").SetSizeDelta({520, 60}).SetAnchoredPosition({70, 44});
    Text& heroName = AddLabel(name, "", kBodyText);

    RectTransform& locked = AddRect(root, "Locked").Stretch();
    RectTransform& track = AddRect(locked, "Progress").SetSizeDelta({520, 60}).SetAnchoredPosition({70, -30});
    Image& progress = AddBar(track, kVioletKey.top, kVioletKey.below);
    Text& count = AddLabel(AddRect(track, "Count").Stretch(), "0/0", kBodyText);
    Image& lockedShard = AddIcon(locked, "shard", kShard, {1, 0.5f}, {-70, -30});
    UILock& lock = AddLock(*face.Object().Rectangle(), 90);

    RectTransform& unlocked = AddRect(root, "Unlocked").Stretch();
    Image& shard = AddIcon(unlocked, "shard", kShard, Vec2(0.5f), {0, -30});
    RectTransform& amount =
        AddRect(unlocked, "Count").SetSizeDelta({300, 80}).SetAnchoredPosition({190, -30});
    Text& unlockedCount = AddLabel(amount, "0", kHeadText);

    return place.Object().AddComponent<UIEventProgressBar>([&](UIEventProgressBar& bar) {
        bar.lockedParent = &locked.Object();
        bar.unlockedParent = &unlocked.Object();
        bar.progressText = &count;
        bar.unlockedText = &unlockedCount;
        bar.heroNameText = &heroName;
        bar.heroIconImage = &face;
        bar.progressImage = &progress;
        bar.shardProgressImages = {&lockedShard, &shard};
        bar.scaleRoot = &root.Object();
        for (int i = 0; i < kFlightsAtOnce; ++i) bar.addersPool.push_back(&AddIconFlight(place, "shard"));
        bar.lockedShardsTarget = &lockedShard.Rectangle();
        bar.unlockedShardsTarget = &shard.Rectangle();
        bar.lock = &lock;
        bar.scalePartUnlocked = &shard.Object();
        bar.scalePartsLocked = {&lockedShard.Object(), &track.Object()};
    });
}

}  // namespace game
