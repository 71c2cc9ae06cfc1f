#pragma once
#include <memory>
#include <vector>

#include "engine/canvas/rect_transform.h"
#include "engine/core/event.h"
#include "game/economy/rewards/presentation_list.h"

namespace engine {
struct Sprite;
}

namespace game {

// Flies the icons of a reward item to its target, each with its share of the amount.
class UICurrencyAdder final : public Component {
public:
    static constexpr int PoolCapacity = 5;  // icons at most

    static inline Event<UICurrencyAdder&, const RewardItem&> StartedFly;
    static inline Event<UICurrencyAdder&, const RewardItem&, int> FlyOut;  // an icon sets off, with its share
    static inline Event<UICurrencyAdder&, const RewardItem&, int> FlyIn;   // an icon lands, or all at once
    static inline Event<UICurrencyAdder&, const RewardItem&> CompletedFly;  // the last one has landed

    std::vector<Ref<SceneObject>> iconPool;  // PoolCapacity inactive icons
    Ref<RectTransform> targetTransform;

    bool IsFree() const { return isFree_; }
    // Ends with the routine of `path`, often while the last icons still fly.
    Routine Visualise(RewardItem item, Vec3 origin, CurrencyFlight path);
    void SetIcon(const std::shared_ptr<Sprite>& icon);  // changes the picture of all icons
    void ForceEnd();                                    // lets all flying icons land at once

    void OnDisabled() override { ForceEnd(); }

    // Returns an adder that is free, or a random one when none is.
    static UICurrencyAdder& Choose(const std::vector<Ref<UICurrencyAdder>>& pool);

private:
    struct Flight {
        RewardItem item;
        std::vector<int> shares;  // one for each icon
        int landed = 0;
        bool ended = false;
    };
    void Land(Flight& flight, int icon);
    void Complete(Flight& flight);

    std::vector<std::shared_ptr<Flight>> flights_;
    bool isFree_ = true;
};

}  // namespace game
