#include "game/screens/counters/currency_adder.h"

#include "engine/canvas/image.h"
#include "engine/core/random.h"
#include "game/base/routines.h"

namespace game {
namespace {
constexpr float kRest = 1;  // seconds after a flight until the adder is free again

std::vector<int> Shares(int amount) {
    const int icons = std::clamp(amount, 0, UICurrencyAdder::PoolCapacity);
    std::vector<int> shares;
    for (int i = 0; i < icons; ++i) shares.push_back(amount / icons + (i < amount % icons));
    return shares;
}
}  // namespace

UICurrencyAdder& UICurrencyAdder::Choose(const std::vector<Ref<UICurrencyAdder>>& pool) {
    for (const Ref<UICurrencyAdder>& adder : pool)
        if (adder->IsFree()) return *adder;
    return *pool[Random::Range(0, static_cast<int>(pool.size()))];
}

Routine UICurrencyAdder::Visualise(RewardItem item, Vec3 origin, CurrencyFlight path) {
    isFree_ = false;
    const auto flight = std::make_shared<Flight>(Flight{item, Shares(item.amount)});
    flights_.push_back(flight);
    StartedFly(*this, item);
    if (flight->shares.empty()) {
        Complete(*flight);
        co_return;
    }
    const std::vector<Ref<SceneObject>> icons(iconPool.begin(),
                                              iconPool.begin() + static_cast<int>(flight->shares.size()));
    const Ref<UICurrencyAdder> self(this);
    const RoutineHandle flying = StartRoutine(path(
        icons, origin, targetTransform->Object().Position(),
        [=](int i) {
            if (self && !flight->ended) FlyOut(*self, flight->item, flight->shares[i]);
        },
        [=](int i) {
            if (self && !flight->ended) self->Land(*flight, i);
        }));
    // The flight goes on to its end even if the caller stops waiting for it.
    co_await Until([=] { return !flying.Running(); });
}

void UICurrencyAdder::Land(Flight& flight, int icon) {
    const int share = std::exchange(flight.shares[icon], 0);
    ++flight.landed;
    FlyIn(*this, flight.item, share);
    if (flight.landed == static_cast<int>(flight.shares.size())) Complete(flight);
}

void UICurrencyAdder::Complete(Flight& flight) {
    flight.ended = true;
    const RewardItem item = flight.item;
    std::erase_if(flights_, [](const auto& f) { return f->ended; });
    CompletedFly(*this, item);
    if (!CoroutineHost::instance) {
        isFree_ = flights_.empty();
        return;
    }
    CoroutineHost::instance->StartRoutine(CommonCoroutines::WaitSecs(kRest, [self = Ref(this)] {
        if (self) self->isFree_ = self->flights_.empty();
    }));
}

void UICurrencyAdder::SetIcon(const std::shared_ptr<Sprite>& icon) {
    for (const Ref<SceneObject>& flying : iconPool) flying->GetComponent<Image>()->sprite = icon;
}

void UICurrencyAdder::ForceEnd() {
    for (const auto& flight : std::exchange(flights_, {})) {
        int left = 0;
        for (const int share : flight->shares) left += share;
        flight->ended = true;
        FlyIn(*this, flight->item, left);
        CompletedFly(*this, flight->item);
    }
    for (const Ref<SceneObject>& icon : iconPool) {
        if (!icon) continue;
        tween::Kill(icon.Get());
        icon->SetActive(false);
    }
    isFree_ = true;
}

}  // namespace game
