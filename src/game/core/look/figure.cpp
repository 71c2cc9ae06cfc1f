#include "game/core/look/figure.h"

#include "engine/animation/aim_solver.h"
#include "engine/animation/animator.h"
#include "engine/animation/skeleton.h"
#include "engine/render/body_renderer.h"
#include "game/core/look/loose_part.h"

namespace game {

namespace {
SceneObject& CapePlace(const Skeleton& skeleton, const FigureLook& look) {
    SceneObject& back = skeleton[Bone::Spine2];
    SceneObject* place = back.Find("Cape");
    if (!place) {
        place = &back.AddChild("Cape");
        place->AddComponent<LoosePart>();
    }
    place->SetLocalPosition(look.capePlace);
    return *place;
}
}  // namespace

Figure BuildFigure(SceneObject& character, const FigureLook& look) {
    Skeleton& skeleton = Skeleton::Build(character, look.measures);
    BodyRenderer& body = character.AddChild("Body").AddComponent<BodyRenderer>();
    Dress(body, skeleton, look);

    SceneObject& aimPlace = character.AddChild("Aimer");
    const BodyMeasures& m = look.measures;
    aimPlace.SetLocalPosition({0, m.HipHeight() + m.belly + m.chest + m.shoulderHeight, 0});
    AimSolver& aimer = aimPlace.AddComponent<AimSolver>([](AimSolver& solver) { solver.SetEnabled(false); });
    return {skeleton, body, aimer};
}

Figure BuildFigure(SceneObject& character, const FigureLook& look,
                   std::shared_ptr<const AnimatorGraph> graph) {
    const Figure figure = BuildFigure(character, look);
    character.AddComponent<Animator>([&](Animator& animator) { animator.graph = std::move(graph); });
    return figure;
}

void Dress(BodyRenderer& body, const Skeleton& skeleton, const FigureLook& look) {
    std::vector<BodyRenderer::Part> parts;
    for (int i = 0; i < kBoneCount; ++i)
        if (look.parts[i]) parts.push_back({look.parts[i], &skeleton[static_cast<Bone>(i)]});
    if (look.cape) parts.push_back({look.cape, &CapePlace(skeleton, look)});
    body.SetParts(std::move(parts));
    body.SetSharedMaterials({look.material});
}

}  // namespace game
