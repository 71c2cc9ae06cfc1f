#pragma once
#include <memory>
#include <vector>

#include "engine/render/drawing/camera_view.h"
#include "engine/render/drawing/draw_list.h"
#include "engine/render/drawing/frame_target.h"
#include "engine/render/drawing/gpu_table.h"
#include "engine/render/drawing/shader_programs.h"

namespace engine {

class Camera;
class DirectionalLight;
struct RenderSettings;

// Draws what one camera sees: the shadows first, then solid things, then transparent ones.
class CameraDrawer {
public:
    struct Scene {
        const std::vector<Renderer*>& renderers;
        const DirectionalLight* light;
        const RenderSettings& settings;
        float part;  // the moment between two ticks that is drawn, 0 to 1
    };
    void Draw(const Camera& camera, const Mat4& place, const Scene& scene, FrameTarget& target);

    int drawCalls = 0, triangles = 0, meshes = 0;  // summed up until the caller sets them to 0

private:
    struct FrameData;
    void SendFrame(const FrameData& data);
    void DrawMaps(FrameData& data, const ShadowArea& area, bool heights);
    void SoftenHeights(float mapSize);
    void DrawRun(const DrawList::Run& run, ShaderPrograms::Use use);
    static void Clear(const Camera& camera);
    static void SetBlending(const Shader& shader);

    DrawList list_;
    ShaderPrograms programs_;
    GpuTable places_, materials_;
    GpuGeometry loose_{MeshVertex::Layout(), sizeof(MeshVertex), GpuGeometry::Use::Streamed};
    GpuObject frame_{GpuKind::Buffer};
    DepthTarget shadowMap_{true}, heightMap_{false};
    ColorTarget halfSoftened_, softHeights_;
    std::unique_ptr<GpuProgram> soften_;
    GpuObject nothing_{GpuKind::VertexArray};
    bool upsideDown_ = false;
};

}  // namespace engine
