#include "templates/modes/heaps/reward_heaps.h"

#include "engine/scene/scene.h"
#include "game/level/layout/thing_catalogue.h"
#include "game/modes/heaps/reward_heap_controller.h"
#include "templates/level_content/props/prop_model.h"

namespace game {
namespace {

// Stones with a point at both ends, lying about and over each other.
PropModel Pile(Color bright, Color dark) {
    constexpr int kStones = 9;
    PropModel pile;
    pile.Tube(dark, 0.55f, 0.03f, kZero);
    for (int i = 0; i < kStones; ++i) {
        const bool top = i >= 6;
        const float angle = static_cast<float>(i) * (top ? 120 : 60) + (top ? 20 : 0);
        const Vec3 place = Yaw(angle) * kForward * (top ? 0.14f : 0.34f) + kUp * (top ? 0.24f : 0.06f);
        const Vec3 turn{i % 2 ? 24.0f : -18.0f, angle, i % 3 ? 16.0f : -22.0f};
        pile.Shining().Cone(i % 2 ? bright : Lerp(bright, kWhite, 0.35f), 0.06f, 0.17f, 0.2f, place, turn);
        pile.Dull().Cone(dark, 0.17f, 0, 0.14f, place + FromEuler(turn) * kUp * 0.2f, turn);
    }
    return pile;
}

Template MakeHeap(const char* name, Color bright, Color dark) {
    return {name, [=](SceneObject& object) {
                AddPart(object, "pile", Pile(bright, dark));
                SceneObject& bubble = object.AddChild("bubble");
                bubble.SetLocalPosition({0, 0.5f, 0});
                object.AddComponent<RewardHeap>([&](RewardHeap& heap) { heap.bubblePos = &bubble; });
            }};
}

const RewardHeapsCollection& Heaps() {
    static const RewardHeapsCollection heaps{
        {{RewardType::Gems, MakeHeap("heap of gems", Color::Hex(0x5ff08a), Color::Hex(0x1f9e56))},
         {RewardType::Shards, MakeHeap("heap of shards", Color::Hex(0xc79bff), Color::Hex(0x6a3fc0))}}};
    return heaps;
}

}  // namespace

void AddRewardHeaps(ThingCatalogue& catalogue) {
    catalogue.Add("reward_heap", [](SceneObject& object, const ThingSettings&) {
        object.AddComponent<RewardHeapPlace>();
        Scene& scene = *object.Scene();
        if (scene.FindAll<RewardHeapController>().empty())
            scene.Create("Reward heaps").AddComponent<RewardHeapController>([](RewardHeapController& made) {
                made.collection = &Heaps();
            });
    });
}

}  // namespace game
