#pragma once
#include <memory>

#include "engine/core/fields.h"
#include "game/events/quests/quest.h"

namespace game {

class EnemyFSM;

// A level counts once, whether it is won at its exit or otherwise, and no later than it is saved: the player
// may close the game while he is shown what it brings.
class CompleteLevelsQuest final : public Quest {
public:
    using Quest::Quest;
    void Deinit() override;

protected:
    void Listen() override;

private:
    void OnCompleted();
    bool wasUpdated_ = false;  // by this level
};

class CompleteContractsQuest final : public Quest {
public:
    using Quest::Quest;
    void Deinit() override;

protected:
    void Listen() override;

private:
    void OnCompleted();
    bool contractCompleted_ = false;
};

// Whoever of the enemies dies counts, by whatever hand.
class KillEnemiesQuest : public Quest {
public:
    using Quest::Quest;
    virtual bool IsQuestTarget(const EnemyFSM& target) const { return true; }
    void Deinit() override;

protected:
    void Listen() override;

private:
    void OnKill(EnemyFSM& enemy);
};

class KillBossesQuest final : public KillEnemiesQuest {
public:
    using KillEnemiesQuest::KillEnemiesQuest;
    bool IsQuestTarget(const EnemyFSM& target) const override;
};

class KillEnemiesInMeleeQuest final : public KillEnemiesQuest {
public:
    using KillEnemiesQuest::KillEnemiesQuest;
    bool IsQuestTarget(const EnemyFSM& target) const override;
};

// With the weapon in the hero's hand, which the shops of the levels then offer.
class KillEnemiesWithWeaponQuest final : public KillEnemiesQuest {
public:
    using KillEnemiesQuest::KillEnemiesQuest;
    std::string weapon;  // its id
    PlayerWeapon* GetWeapon() const;
    bool IsQuestTarget(const EnemyFSM& target) const override;
};

class KillOneKindQuest final : public KillEnemiesQuest {
public:
    using KillEnemiesQuest::KillEnemiesQuest;
    std::string enemy;  // the kind's id
    bool IsQuestTarget(const EnemyFSM& target) const override;
};

// What the catalogue says of a kind. One that is about a weapon or an enemy needs no class of its own,
// whatever its name.
struct QuestKind {
    LocalizedString description;
    std::string weapon, enemy;  // ids

    FIELDS(description, weapon, enemy)
};

// Null when it is about both, or about neither and its name is no class.
std::unique_ptr<Quest> MakeQuest(const std::string& name, const QuestKind& kind, QuestComplexity complexity,
                                 int maxProgress);

}  // namespace game
