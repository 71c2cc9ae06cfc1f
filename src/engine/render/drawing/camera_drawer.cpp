#include "engine/render/drawing/camera_drawer.h"

#include <epoxy/gl.h>

#include "engine/core/time.h"
#include "engine/data/files.h"
#include "engine/render/camera.h"
#include "engine/render/directional_light.h"
#include "engine/render/effects/debug_lines.h"
#include "engine/render/render_settings.h"
#include "engine/render/renderer.h"
#include "engine/render/texture.h"
#include "engine/scene/scene_object.h"

namespace engine {
namespace {

// Texture units; the first ones are for the textures of the material.
constexpr int kPlacesUnit = 8, kMaterialsUnit = 9, kShadowUnit = 10, kHeightUnit = 11;

constexpr int kHeightPixels = 256;
int ShadowPixels() { return GraphicsSettings::QualityLevel() > 1 ? 2048 : 1024; }
constexpr float kLongestShadow = 8;  // metres that something out of view may throw its shadow

Vec3 ToLight(Color color) {
    const auto channel = [](float c) { return c * (c * (c * 0.3053f + 0.6822f) + 0.0125f); };
    return {channel(color.r), channel(color.g), channel(color.b)};
}

}  // namespace

// Laid out as the shaders' uniform block "Frame".
struct CameraDrawer::FrameData {
    Mat4 viewProjection{1};
    Mat4 toShadowMap{1};
    Vec4 above{0};
    Vec4 cameraPosition{0};
    Vec4 toLight{0, 1, 0, 0};
    Vec4 lightColor{0};
    Vec4 ambientSky{0};
    Vec4 ambientEquator{0};
    Vec4 ambientGround{0};
    Vec4 fogColor{0};
    Vec4 fogReach{0};
    Vec4 clock{0};
};

void CameraDrawer::SendFrame(const FrameData& data) {
    frame_.Prepare();
    glBindBuffer(GL_UNIFORM_BUFFER, frame_.Id());
    glBufferData(GL_UNIFORM_BUFFER, sizeof data, &data, GL_STREAM_DRAW);
    glBindBufferBase(GL_UNIFORM_BUFFER, 0, frame_.Id());
}

void CameraDrawer::DrawRun(const DrawList::Run& run, ShaderPrograms::Use use) {
    const DrawList::State& state = list_.StateOf(run);
    GpuProgram* program = programs_.Start(*state.shader, use);
    if (!program) return;
    program->Set("firstPlace", run.firstPlace);
    program->Set("placesEach", run.placesEach);
    program->Set("places", kPlacesUnit);
    program->Set("materials", kMaterialsUnit);
    program->Set("shadowMap", kShadowUnit);
    program->Set("heightMap", kHeightUnit);
    for (const Shader::Property& property : state.shader->Properties())
        if (property.type == PropertyType::Texture && property.place < std::ssize(state.textures))
            program->Set(property.id.Name(), property.place, state.textures[property.place]);
    glFrontFace(run.mirrored != upsideDown_ ? GL_CCW : GL_CW);

    ++drawCalls;
    if (!run.geometry) {
        loose_.Draw(run.range.first, run.range.count);
        triangles += run.range.count / 3;
    } else if (run.partCount > 0) {
        const DrawList::Parts& parts = list_.BatchParts();
        const std::span counts = std::span(parts.counts).subspan(run.firstPart, run.partCount);
        run.geometry->Gpu().DrawRanges(counts,
                                       std::span(parts.offsets).subspan(run.firstPart, run.partCount));
        for (const int count : counts) triangles += count / 3;
    } else {
        run.geometry->Gpu().Draw(run.range.first, run.range.count, run.instances);
        triangles += run.range.count / 3 * run.instances;
    }
}

void CameraDrawer::DrawMaps(FrameData& data, const ShadowArea& area, bool heights) {
    const auto draw = [&](DepthTarget& target, int pixels, const Mat4& projection) {
        data.viewProjection = projection;
        SendFrame(data);
        target.Begin(pixels);
        for (const DrawList::Run& run : list_.Runs())
            if (run.castsShadow) DrawRun(run, ShaderPrograms::Use::Depth);
    };
    upsideDown_ = false;
    glDisable(GL_BLEND);
    glDisable(GL_STENCIL_TEST);
    glEnable(GL_DEPTH_TEST);
    glDepthFunc(GL_LEQUAL);
    glEnable(GL_CULL_FACE);
    glEnable(GL_DEPTH_CLAMP);  // what stands nearer to the sun than the map reaches still throws its shadow
    glEnable(GL_POLYGON_OFFSET_FILL);
    glPolygonOffset(1.5f, 2);
    draw(shadowMap_, ShadowPixels(), area.shadowProjection);
    glDisable(GL_POLYGON_OFFSET_FILL);
    if (heights) {
        draw(heightMap_, kHeightPixels, area.heightProjection);
        SoftenHeights(area.heightSize);
    }
    glDisable(GL_DEPTH_CLAMP);
}

// Blurs the map of heights once along each side, so that the shade in corners fades out softly.
void CameraDrawer::SoftenHeights(float mapSize) {
    if (!soften_) {
        const std::string code = ReadContent("shaders/parts/soften.glsl");
        soften_ = std::make_unique<GpuProgram>("soften", "#version 330 core\n#define VERTEX\n" + code,
                                               "#version 330 core\n#define FRAGMENT\n" + code);
    }
    constexpr float kReach = 0.42f;  // metres
    glDisable(GL_DEPTH_TEST);
    glDisable(GL_CULL_FACE);
    if (!soften_->Use()) return;
    nothing_.Prepare();
    glBindVertexArray(nothing_.Id());
    const auto draw = [&](ColorTarget& target, auto& source, Vec2 way) {
        target.Begin(kHeightPixels);
        source.BindTexture(0);
        soften_->Set("source", 0);
        soften_->Set("way", way * (kReach / mapSize));
        glDrawArrays(GL_TRIANGLES, 0, 3);
    };
    draw(halfSoftened_, heightMap_, {1, 0});
    draw(softHeights_, halfSoftened_, {0, 1});
    glEnable(GL_DEPTH_TEST);
}

void CameraDrawer::Clear(const Camera& camera) {
    if (camera.clear == Camera::Clear::Nothing) return;
    glDepthMask(GL_TRUE);
    glStencilMask(0xff);
    GLbitfield what = GL_DEPTH_BUFFER_BIT | GL_STENCIL_BUFFER_BIT;
    if (camera.clear == Camera::Clear::Color) {
        const Color& color = camera.clearColor;
        glClearColor(color.r, color.g, color.b, color.a);
        what |= GL_COLOR_BUFFER_BIT;
    }
    glClear(what);
}

void CameraDrawer::Draw(const Camera& camera, const Mat4& place, const Scene& scene, FrameTarget& target) {
    const int quality = GraphicsSettings::QualityLevel();
    const RenderSettings& settings = scene.settings;
    const Vec3 lightWay = scene.light ? scene.light->Object().Forward() : -kUp;
    const float shadow = scene.light && camera.shadows && quality > 0 ? scene.light->shadowStrength : 0;

    CameraView view(camera, place, camera.targetTexture != nullptr);
    if (shadow > 0) view.shadowWay = lightWay * kLongestShadow;
    list_.Begin(view, scene.part);
    for (Renderer* renderer : scene.renderers)
        if (camera.layerMask >> renderer->Object().Layer() & 1) renderer->Collect(list_);
    if (!camera.targetTexture) DebugLines::Collect(list_);
    list_.Sort();
    meshes += list_.MeshCount();

    places_.Fill(list_.Places().data(), list_.Places().size());
    materials_.Fill(list_.Materials().data(), list_.Materials().size());
    if (!list_.LooseIndices().empty()) {
        loose_.SetVertices(list_.LooseVertices());
        loose_.SetIndices(list_.LooseIndices());
    }
    places_.Bind(kPlacesUnit);
    materials_.Bind(kMaterialsUnit);

    FrameData data;
    data.cameraPosition = Vec4(view.position, ShadowArea::kHeightRange);
    data.toLight = Vec4(-lightWay, shadow);
    if (scene.light) data.lightColor = Vec4(ToLight(scene.light->color) * scene.light->intensity, 0);
    data.ambientSky = Vec4(ToLight(settings.ambientSky), settings.ambientIntensity);
    data.ambientEquator = Vec4(ToLight(settings.ambientEquator), 0);
    data.ambientGround = Vec4(ToLight(settings.ambientGround), 0);
    data.fogColor = Vec4(ToLight(settings.fogColor), 0);
    data.fogReach = {settings.fogStart, 1 / std::max(settings.fogEnd - settings.fogStart, 0.01f),
                     settings.fogDensity, settings.fog && camera.fog ? 1 : 0};
    data.clock = Vec4(static_cast<float>(std::fmod(Time::Now(), 3600.0)));
    if (shadow > 0) {
        const ShadowArea area(view, lightWay, list_.LowestGround(), ShadowPixels(), kHeightPixels);
        const Mat4 toPlaces = glm::scale(glm::translate(Mat4(1), Vec3(0.5f)), Vec3(0.5f));
        data.toShadowMap = toPlaces * area.shadowProjection;
        constexpr float kSoftEdge = 0.09f;  // metres; half the width of a shadow's soft edge
        data.clock.y = kSoftEdge / area.heightSize;
        data.clock.z = area.depthScale * area.depthScale;
        data.above = Vec4(area.heightCorner, area.heightSize, area.lowest);
        DrawMaps(data, area, quality > 1);
    }
    data.viewProjection = view.viewProjection;
    SendFrame(data);
    shadowMap_.BindTexture(kShadowUnit);
    softHeights_.BindTexture(kHeightUnit);

    target.Bind();
    Clear(camera);
    upsideDown_ = view.upsideDown;
    glEnable(GL_DEPTH_TEST);
    const auto drawPass = [&](DrawList::Pass pass, ShaderPrograms::Use use) {
        for (const DrawList::Run& run : list_.Runs()) {
            if (run.pass != pass) continue;
            const Shader& shader = *list_.StateOf(run).shader;
            if (shader.SeenFromBothSides()) {
                glDisable(GL_CULL_FACE);
            } else {
                glEnable(GL_CULL_FACE);
            }
            if (pass == DrawList::Pass::SeenThrough) SetBlending(shader);
            glDepthFunc(shader.LiesOverAll()                     ? GL_ALWAYS
                        : use == ShaderPrograms::Use::Silhouette ? GL_GREATER
                                                                 : GL_LEQUAL);
            DrawRun(run, use);
        }
    };

    glDisable(GL_BLEND);
    glDepthMask(GL_TRUE);
    drawPass(DrawList::Pass::Solid, ShaderPrograms::Use::Look);

    // First the silhouettes of bodies behind walls, each pixel once, then the bodies themselves over them.
    glEnable(GL_BLEND);
    glBlendFuncSeparate(GL_SRC_ALPHA, GL_ONE_MINUS_SRC_ALPHA, GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    glDepthMask(GL_FALSE);
    glEnable(GL_STENCIL_TEST);
    glStencilFunc(GL_EQUAL, 0, 0xff);
    glStencilOp(GL_KEEP, GL_KEEP, GL_INCR);
    glEnable(GL_POLYGON_OFFSET_FILL);
    glPolygonOffset(-2, -400);  // or soles on the floor would count as behind it
    if (camera.seesThroughWalls) drawPass(DrawList::Pass::ThroughWalls, ShaderPrograms::Use::Silhouette);
    glDisable(GL_POLYGON_OFFSET_FILL);
    glDisable(GL_STENCIL_TEST);
    glDisable(GL_BLEND);
    glDepthMask(GL_TRUE);
    drawPass(DrawList::Pass::ThroughWalls, ShaderPrograms::Use::Look);
    drawPass(DrawList::Pass::Coat, ShaderPrograms::Use::Look);

    glEnable(GL_BLEND);
    glDepthMask(GL_FALSE);
    drawPass(DrawList::Pass::SeenThrough, ShaderPrograms::Use::Look);
    glDepthMask(GL_TRUE);
}

void CameraDrawer::SetBlending(const Shader& shader) {
    glDepthMask(shader.HowItBlends() == Shader::Blend::Hide);
    switch (shader.HowItBlends()) {
        case Shader::Blend::Hide:
            glBlendFunc(GL_ZERO, GL_ONE);
            break;
        case Shader::Blend::None:
        case Shader::Blend::Alpha:
            glBlendFuncSeparate(GL_SRC_ALPHA, GL_ONE_MINUS_SRC_ALPHA, GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
            break;
        case Shader::Blend::Add:
            glBlendFuncSeparate(GL_SRC_ALPHA, GL_ONE, GL_ZERO, GL_ONE);
            break;
        case Shader::Blend::SoftAdd:
            glBlendFuncSeparate(GL_ONE_MINUS_DST_COLOR, GL_ONE, GL_ZERO, GL_ONE);
            break;
    }
}

}  // namespace engine
