#pragma once
#include <memory>

#include "game/core/save/states_economy.h"
#include "game/core/time/local_timer.h"

namespace game {

struct PurchasesSettings;

// One run of an offer, in the form that its LocalTimer needs.
class SpecialOfferModel final : public ILocalTimerModel {
public:
    SpecialOfferModel(bool isActive, std::string startDate, float durationInDays)
        : IsActive(isActive), startDate_(std::move(startDate)), durationInDays_(durationInDays) {}

    bool IsActive;

    std::string GetStartDate() const override { return startDate_; }
    float GetDurationInMinutes() const override { return durationInDays_ * 24 * 60; }

private:
    std::string startDate_;
    float durationInDays_;
};

// An offer that is given, runs for a while or until it is taken, and may be given again after a pause. Its
// state is kept in saved values, so closing the game changes nothing.
class OfferCycle final : public Tracked {
public:
    struct Saved {
        PrefsWrapperString SpecialOfferState::* startDate;
        PrefsWrapperString SpecialOfferState::* cooldownStartDate;
        PrefsWrapperBool SpecialOfferState::* given;
        PrefsWrapperBool SpecialOfferState::* bought;
    };
    struct Days {
        float duration;  // 0: there is no such offer
        float cooldown;  // from the start of one offer until the next may be given
    };

    // `days` is called whenever its values are needed, since the remote configuration may change them.
    // `isWanted`: whether the player has any use for the offer now.
    OfferCycle(Saved saved, Days (*days)(const PurchasesSettings&), bool (*isWanted)());

    Event<> Ended;    // the offer has run out
    Event<> Changed;  // the offer has run out, or may be given again

    void Init();  // finds out from the saved values where the cycle stands; does nothing without settings
    void Give();
    void SetBought();

    bool IsActive() const { return model_ && model_->IsActive; }
    bool MayBeGiven() const;                            // whether the cycle allows it
    LocalTimer* Timer() const { return timer_.get(); }  // null unless the offer runs

private:
    template <typename T>
    static T& Value(T SpecialOfferState::* value) {
        return (*SpecialOfferState::instance).*value;
    }
    Days GetDays() const;
    bool IsPausing() const;
    void ResetSave();
    void SwitchOff();
    void OnOfferIsOver();
    void OnCooldownIsOver();

    Saved saved_;
    Days (*days_)(const PurchasesSettings&);
    bool (*isWanted_)();
    std::unique_ptr<SpecialOfferModel> model_;  // none before the first Init
    std::unique_ptr<LocalTimer> timer_, cooldownTimer_;
};

}  // namespace game
