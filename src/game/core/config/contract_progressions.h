#pragma once
#include <string>
#include <vector>

namespace game {

// A number that grows from contract to contract, up to the last of its list. The list is the one in
// content/config/contract_progressions.json, or the publisher's as it stands at the first look-up.
template <typename T>
class ContractProgression {
public:
    ContractProgression(std::vector<T> values, const std::string& remoteValues)
        : values_(std::move(values)), remoteValues_(remoteValues) {}

    T At(int contract);

private:
    std::vector<T> values_;
    const std::string& remoteValues_;  // "100,110,120"; empty: none
    bool initialized_ = false;
};

// The factor on damage by laser traps and turrets in each contract.
class ContractDamageProgression : public ContractProgression<float> {
public:
    ContractDamageProgression();
    float GetEnemyDamage(int linearPackIndex) { return At(linearPackIndex); }
};

// The money for a contract's boss.
class ContractRewardProgression : public ContractProgression<int> {
public:
    ContractRewardProgression();
    int GetContractsReward(int linearIndex) { return At(linearIndex); }
};

}  // namespace game
