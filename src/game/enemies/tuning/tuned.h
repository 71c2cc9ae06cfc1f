#pragma once
#include "game/enemies/tuning/data_provider.h"

namespace game {

// Base of components whose numbers are a Record, which lies in data_. `Kind` is the class that the component
// would have as its base otherwise; its TakeTiming, if there is one, gets the numbers, too.
//
//     class RadiusTargeting final : public Tuned<Targeting, RadiusTargetingData> { ... };
template <typename Kind, typename Record>
class Tuned : public Kind {
public:
    std::shared_ptr<DataProvider> MakeRecord() const override { return std::make_shared<Record>(); }
    void Setup(IDataProvider& data) override {
        data_ = DataProvider::GetData<Record>(data, *this);
        if constexpr (requires { this->TakeTiming(data_); }) this->TakeTiming(data_);
        this->Initialized = true;
    }

protected:
    Record data_;
};

}  // namespace game
