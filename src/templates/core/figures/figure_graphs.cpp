#include "templates/core/figures/figure_graphs.h"

#include "engine/animation/animator_graph.h"
#include "engine/animation/clip.h"
#include "engine/data/files.h"

namespace game {
namespace {

constexpr float kUnknown = -1;  // value of "Ground" until a Gait sets it

// Adds a state that walks or runs, as fast as the character moves.
void AddGait(AnimatorLayer& layer, const char* state) {
    const auto pace = [](const Clip& clip) { return clip.Stride() / clip.Seconds(); };
    const ClipLibrary& clips = FigureClips();
    layer.AddBlend(state, "Ground", {{pace(clips["walk"]), "walk"}, {pace(clips["run"]), "run"}})
        .GroundFrom("Ground");
}

void AddTriggers(AnimatorGraph& graph, std::initializer_list<const char*> names) {
    for (const char* name : names) graph.AddTrigger(name);
}

// States to which no transition leads: they are played by name.
void AddPoses(AnimatorLayer& layer) {
    layer.AddState("Die", "die");
    layer.AddState("Die Forwards", "die forwards");
}

// Adds a state that plays once and goes on to `next`.
void AddOnce(AnimatorLayer& layer, const char* state, const char* clip, const char* next,
             AnimatorName trigger, float fadeIn = 0.1f) {
    layer.AddState(state, clip);
    layer.AddFromAny(state).On(trigger).Over(fadeIn).Restarting();
    layer.Add(state, next).After(1).Over(0.18f);
}

std::shared_ptr<const AnimatorGraph> MakeHeroGraph(const char* standing) {
    auto graph = std::make_shared<AnimatorGraph>(FigureClips());
    graph->AddFloat("Speed");
    graph->AddFloat("Ground", kUnknown);
    graph->AddInt("Hit Style");
    graph->AddBool("Two Handed");
    graph->AddBool("IsCarrying");
    AddTriggers(*graph,
                {"Run", "Crawl", "Hit", "Landed", "Jumped", "Zombie spawn", "Upgrade 1", "Upgrade 2"});

    AnimatorLayer& body = graph->AddLayer("body");
    body.AddBlend("Run", "Speed", {{0, standing}, {0.4f, "walk"}, {1, "run"}}).GroundFrom("Ground");
    body.AddBlend("Crawl", "Speed", {{0, "sneak idle"}, {0.7f, "sneak"}}).GroundFrom("Ground");
    body.AddState("Fall", "fall");
    AddOnce(body, "Jump", "jump", "Fall", "Jumped", 0.06f);
    AddOnce(body, "Land", "land", "Run", "Landed", 0.06f);
    AddOnce(body, "Spawn", "rise from ground", "Run", "Zombie spawn", 0);
    AddOnce(body, "Level Up", "level up", "Run", "Upgrade 1");
    AddOnce(body, "Level Up Turning", "level up turning", "Run", "Upgrade 2");
    // A hero who stands takes a step with his blow; one who runs strikes as he runs.
    body.AddState("Lunge", "lunge");
    body.Add("Run", "Lunge").On("Hit").Below("Speed", 0.1f).Over(0.06f);
    body.Add("Lunge", "Lunge").On("Hit").Below("Speed", 0.1f).Over(0.08f).Restarting();
    body.Add("Lunge", "Run").Above("Speed", 0.1f).Over(0.12f);
    body.Add("Lunge", "Run").After(1).Over(0.18f);
    body.AddFromAny("Run").On("Run").Over(0.16f);
    body.AddFromAny("Crawl").On("Crawl").Over(0.16f);
    AddPoses(body);
    body.AddState("Sniper_idle", "idle");
    body.AddState("Sniper_case_opening", "crouch");
    body.AddState("Sniper_raising_arms", "hold rifle");
    body.AddState("Sniper_recharge", "reload");

    AnimatorLayer& hold = graph->AddLayer("hold", kArmBones);
    hold.AddRest("Free");
    hold.AddState("Two Handed", "carry rifle");
    hold.AddState("Carry", "carry");
    hold.AddFromAny("Carry").If("IsCarrying").Over(0.2f);
    hold.AddFromAny("Two Handed").If("Two Handed").IfNot("IsCarrying").Over(0.2f);
    hold.AddFromAny("Free").IfNot("Two Handed").IfNot("IsCarrying").Over(0.2f);

    AnimatorLayer& attack = graph->AddLayer("attack", kUpperBodyBones);
    attack.AddRest("None");
    attack.AddChoice("Hit", "Hit Style",
                     {"slash", "slash back", "smash", "uppercut", "punch right", "punch left", "stab",
                      "throw", "fire pistol", "fire rifle", "draw bow", "cast", "snipe", "fire both"});
    attack.AddFromAny("Hit").On("Hit").Over(0.05f).Restarting();
    attack.Add("Hit", "None").After(1).Over(0.2f);
    return graph;
}

std::shared_ptr<const AnimatorGraph> MakeGuardGraph(GuardWeapon weapon) {
    auto graph = std::make_shared<AnimatorGraph>(FigureClips());
    graph->AddBool("Walking");
    graph->AddFloat("Ground", kUnknown);
    AddTriggers(*graph, {"Go Idle", "Aiming", "NoAiming", "Fire", "PrepareHit", "Hit", "Dodging", "Rotate L",
                         "Rotate R", "InPanic", "Dash", "BlowUp"});

    AnimatorLayer& body = graph->AddLayer("body");
    body.AddState("Idle", "idle");
    AddGait(body, "Walk");
    body.AddState("Panic", "panic");
    body.AddState("Prepare", "crouch");
    body.AddFromAny("Panic").On("InPanic").Over(0.12f);
    body.AddFromAny("Prepare").On("PrepareHit").Over(0.1f);
    AddOnce(body, "Leap", "leap", "Idle", "Hit", 0.04f);
    AddOnce(body, "Dodge", "stagger", "Idle", "Dodging", 0.05f);
    AddOnce(body, "Dash", "lunge", "Idle", "Dash", 0.1f);
    AddOnce(body, "Blow Up", "level up", "Idle", "BlowUp", 0.1f);
    AddOnce(body, "Turn Left", "turn left", "Idle", "Rotate L");
    AddOnce(body, "Turn Right", "turn right", "Idle", "Rotate R");
    body.AddState("Look Around", "look around");
    body.AddFromAny("Idle").On("Go Idle").Over(0.2f);
    body.Add("Idle", "Look Around").After(0.6f).IfNot("Walking").Over(0.35f);
    body.Add("Look Around", "Idle").After(1).Over(0.35f);
    for (const char* standing : {"Idle", "Look Around", "Prepare", "Turn Left", "Turn Right"})
        body.Add(standing, "Walk").If("Walking").Over(0.2f);
    // A guard who has to go on has no time to stagger to the end.
    body.Add("Dodge", "Walk").If("Walking").After(0.4f).Over(0.2f);
    // A guard who is shoved takes steps, too.
    constexpr float kShoved = 1;  // hip heights a second
    for (const char* standing : {"Idle", "Look Around"})
        body.Add(standing, "Walk").Above("Ground", kShoved).Over(0.2f);
    body.Add("Walk", "Idle").IfNot("Walking").Below("Ground", kShoved).Over(0.2f);
    AddPoses(body);

    AnimatorLayer& arms = graph->AddLayer("arms", kUpperBodyBones);
    const auto addWeapon = [&](const char* rest, const char* aim, const char* fire) {
        if (rest) {
            arms.AddState("Hold", rest);
        } else {
            arms.AddRest("Hold");
        }
        if (aim) {
            arms.AddState("Aim", aim);
        } else {
            arms.AddRest("Aim");
        }
        arms.AddState("Fire", fire);
    };
    switch (weapon) {
        case GuardWeapon::None:
            addWeapon(nullptr, nullptr, "punch right");
            break;
        case GuardWeapon::Pistol:
            addWeapon(nullptr, "hold pistol", "shoot pistol");
            break;
        case GuardWeapon::PistolAndShield:
            addWeapon("carry shield", "aim past shield", "shoot past shield");
            break;
        case GuardWeapon::Rifle:
            addWeapon("carry rifle", "hold rifle", "shoot rifle");
            break;
        case GuardWeapon::Grenade:
            addWeapon(nullptr, nullptr, "throw");
            break;
        case GuardWeapon::Mortar:
            addWeapon("carry rifle", "carry rifle", "fire mortar");
            break;
        case GuardWeapon::Blade:
            addWeapon(nullptr, nullptr, "slash");
            break;
        case GuardWeapon::InEachHand:
            addWeapon(nullptr, "hold both", "fire on");
            break;
    }
    arms.AddFromAny("Fire").On("Fire").Over(0.04f).Restarting();
    // A guard who fires gets "Aiming" at the same time. This uses it up, so that the shot is played out.
    arms.Add("Fire", "Fire").On("Aiming");
    arms.Add("Fire", "Aim").After(1).Over(0.12f);
    arms.AddFromAny("Aim").On("Aiming").Over(0.15f);
    arms.AddFromAny("Hold").On("NoAiming").Over(0.25f);
    arms.AddFromAny("Hold").On("Go Idle").Over(0.25f);
    return graph;
}

std::shared_ptr<const AnimatorGraph> MakeZombieGraph() {
    auto graph = std::make_shared<AnimatorGraph>(FigureClips());
    graph->AddBool("Walking");
    graph->AddFloat("Speed");
    graph->AddFloat("Offset");
    graph->AddFloat("Ground", kUnknown);
    AddTriggers(*graph, {"Hit", "Dodging", "Go Idle"});
    AnimatorLayer& body = graph->AddLayer("body");
    body.AddState("Idle", "shamble idle").OffsetFrom("Offset");
    body.AddBlend("Walk", "Speed", {{0, "shamble"}, {1, "shamble run"}})
        .OffsetFrom("Offset")
        .GroundFrom("Ground");
    AddOnce(body, "Bite", "bite", "Idle", "Hit", 0.06f);
    AddOnce(body, "Dodge", "stagger", "Idle", "Dodging", 0.05f);
    body.AddState("Spawn", "rise from ground").Speed(3.6f);
    body.Add("Spawn", "Walk").After(1).Over(0.18f);
    body.AddFromAny("Idle").On("Go Idle").Over(0.25f);
    body.Add("Idle", "Walk").If("Walking").Over(0.25f);
    body.Add("Walk", "Idle").IfNot("Walking").Over(0.25f);
    return graph;
}

std::shared_ptr<const AnimatorGraph> MakeHostageGraph() {
    auto graph = std::make_shared<AnimatorGraph>(FigureClips());
    graph->AddBool("Running");
    graph->AddBool("Walking");
    graph->AddFloat("Ground", kUnknown);
    AddTriggers(*graph, {"Release", "Panic", "Terrified"});
    AnimatorLayer& body = graph->AddLayer("body");
    body.AddState("NormalState", "bound");
    body.AddState("Stand", "idle");
    AddGait(body, "Run");
    body.AddState("Panic", "panic");
    body.AddState("Terrified", "cower");
    AddGait(body, "Flee");
    AddOnce(body, "Freed", "freed", "Stand", "Release");
    body.AddFromAny("Panic").On("Panic").Over(0.15f);
    body.AddFromAny("Terrified").On("Terrified").Over(0.2f);
    for (const char* standing : {"NormalState", "Stand", "Freed", "Panic", "Terrified", "Flee"})
        body.Add(standing, "Run").If("Running").Over(0.15f);
    body.Add("Run", "Stand").IfNot("Running").Over(0.15f);
    body.Add("Panic", "Flee").If("Walking").Over(0.15f);
    body.Add("Flee", "Panic").IfNot("Walking").Over(0.15f);
    AddPoses(body);
    return graph;
}

}  // namespace

const ClipLibrary& FigureClips() {
    static const ClipLibrary clips(ContentFile("animations").string());
    return clips;
}

std::shared_ptr<const AnimatorGraph> HeroGraph() {
    static const auto graph = MakeHeroGraph("idle");
    return graph;
}

std::shared_ptr<const AnimatorGraph> ShownHeroGraph() {
    static const auto graph = MakeHeroGraph("breathe");
    return graph;
}

std::shared_ptr<const AnimatorGraph> GuardGraph(GuardWeapon weapon) {
    static std::map<GuardWeapon, std::shared_ptr<const AnimatorGraph>> graphs;
    std::shared_ptr<const AnimatorGraph>& graph = graphs[weapon];
    if (!graph) graph = MakeGuardGraph(weapon);
    return graph;
}

std::shared_ptr<const AnimatorGraph> ZombieGraph() {
    static const auto graph = MakeZombieGraph();
    return graph;
}

std::shared_ptr<const AnimatorGraph> HostageGraph() {
    static const auto graph = MakeHostageGraph();
    return graph;
}

}  // namespace game
