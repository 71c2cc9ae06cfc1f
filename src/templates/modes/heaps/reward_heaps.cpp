#include "templates/modes/heaps/reward_heaps.h"

#include "engine/render/mesh_renderer.h"
#include "engine/render/mesh_shapes.h"
#include "engine/scene/scene.h"
#include "game/level/layout/thing_catalogue.h"
#include "game/modes/heaps/reward_heap_controller.h"
#include "game/screens/heroes/event_hero_window.h"
#include "game/ui/gems/gems_popup.h"
#include "game/ui/window/ui_system.h"
#include "templates/core/models.h"

namespace game {
namespace {

// A pile of cut gems, with their broad tops up.
std::shared_ptr<Mesh> Pile(Color bright, Color dark) {
    constexpr int kBelow = 6, kStones = 9, kSides = 6;
    constexpr float kRadius = 0.21f;
    Mesh pile;
    for (int i = 0; i < kStones; ++i) {
        const bool top = i >= kBelow;
        const float angle = static_cast<float>(i) * (top ? 120 : 60) + (top ? 20 : 0);
        const Vec3 place = Yaw(angle) * kForward * (top ? 0.17f : 0.42f) + kUp * (top ? 0.34f : 0.12f);
        const Vec3 turn{i % 2 ? 28.0f : -20.0f, angle, i % 3 ? 18.0f : -26.0f};
        Mesh stone =
            shapes::Cone(0.02f, kRadius, 0.2f, kSides).Paint(i % 2 ? dark : Lerp(dark, bright, 0.4f));
        stone.Add(shapes::Cone(kRadius, kRadius * 0.6f, 0.1f, kSides).Move(Vec3{0, 0.15f, 0}).Paint(bright));
        pile.Add(stone.Rotate(turn), place);
    }
    return pile.Share();
}

Template MakeHeap(const char* name, Color bright, Color dark) {
    return {name, [=](SceneObject& object) {
                AddModel(object.AddChild("pile"), Pile(bright, dark));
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

Routine OfferGems(std::function<void()> onHidden) {
    co_await UISystem::SingleShowRoutine<UIGemsPopup>();
    onHidden();
}

}  // namespace

void AddRewardHeaps(ThingCatalogue& catalogue) {
    catalogue.Add("reward_heap", [](SceneObject& object, const ThingSettings&) {
        object.AddComponent<RewardHeapPlace>();
        Scene& scene = *object.Scene();
        if (scene.FindAll<RewardHeapController>().empty())
            scene.Create("Reward heaps").AddComponent<RewardHeapController>([](RewardHeapController& made) {
                made.collection = &Heaps();
                made.showGemsPopup = [](std::function<void()> onHidden) {
                    UISystem::instance->StartRoutine(OfferGems(std::move(onHidden)));
                };
                made.showEventHero = [](int shards) {
                    UISystem::Get<UIEventHeroWindow>().SetRewardAmount(EventType::Tesla, shards);
                    UISystem::BuildAndShow<UIEventHeroWindow>();
                };
            });
    });
}

}  // namespace game
