#pragma once
#include <memory>

#include "engine/core/fields.h"
#include "game/events/quests/quest.h"

namespace game {

class EnemyFSM;

// Counts each level once, whether it is won at its exit or otherwise. A level counts at the latest when its
// end is saved, since the player may close the game while the level's rewards are shown.
class CompleteLevelsQuest final : public Quest {
public:
    using Quest::Quest;
    void Deinit() override;

protected:
    void Listen() override;

private:
    void OnCompleted();
    bool wasUpdated_ = false;  // this level has counted already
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

// Counts every enemy that dies, whoever killed it.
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

// Counts enemies that die while the hero holds the weapon, which the levels' shops offer during this quest.
class KillEnemiesWithWeaponQuest final : public KillEnemiesQuest {
public:
    using KillEnemiesQuest::KillEnemiesQuest;
    std::string weapon;  // the weapon's id
    PlayerWeapon* GetWeapon() const;
    bool IsQuestTarget(const EnemyFSM& target) const override;
};

class KillOneKindQuest final : public KillEnemiesQuest {
public:
    using KillEnemiesQuest::KillEnemiesQuest;
    std::string enemy;  // the kind's id
    bool IsQuestTarget(const EnemyFSM& target) const override;
};

// What the catalogue says of a kind of quest. A kind with a weapon or an enemy needs no class of its own,
// whatever its name.
struct QuestKind {
    LocalizedString description;
    std::string weapon, enemy;  // ids

    FIELDS(description, weapon, enemy)
};

// Null when the kind has both a weapon and an enemy, or neither and its name is no class.
std::unique_ptr<Quest> MakeQuest(const std::string& name, const QuestKind& kind, QuestComplexity complexity,
                                 int maxProgress);

}  // namespace game
