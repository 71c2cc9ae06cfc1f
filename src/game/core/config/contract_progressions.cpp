#include "game/core/config/contract_progressions.h"

#include "engine/core/fields.h"
#include "engine/data/record.h"
#include "game/core/config/remote_config.h"
#include "game/core/publisher/delivered_numbers.h"

namespace game {
namespace {
struct Progressions {
    std::vector<float> contractsDamageProgression;
    std::vector<int> contractsRewardProgression;

    FIELDS(contractsDamageProgression, contractsRewardProgression)
};

Progressions Authored() {
    const char* file = "config/contract_progressions.json";
    const auto read = ReadContentRecord<Progressions>(file);
    if (read.contractsDamageProgression.empty() || read.contractsRewardProgression.empty())
        throw DataError("content/" + std::string(file), "the whole document",
                        "expected at least one number for damage and one for rewards");
    return read;
}
}  // namespace

template <typename T>
T ContractProgression<T>::At(int contract) {
    if (!initialized_ && !remoteValues_.empty()) {
        Guarded(
            [&] {
                const nlohmann::json json = ParseJson("[" + remoteValues_ + "]", remoteValues_);
                ExpectNoneBelowZero({json, remoteValues_});
                std::vector<T> values;
                ReadJson(JsonNode{json, remoteValues_}, values);
                if (values.empty()) throw Error("expected at least one number");
                values_ = values;
            },
            [] { return "The publisher's numbers by contract are left out"; });
    }
    initialized_ = true;
    return values_.at(static_cast<size_t>(std::clamp(contract, 0, static_cast<int>(values_.size()) - 1)));
}

template class ContractProgression<float>;
template class ContractProgression<int>;

ContractDamageProgression::ContractDamageProgression()
    : ContractProgression(Authored().contractsDamageProgression, RemoteConfigInitter::DifficultyValues) {}
ContractRewardProgression::ContractRewardProgression()
    : ContractProgression(Authored().contractsRewardProgression, RemoteConfigInitter::ContractRewardCosts) {}

}  // namespace game
