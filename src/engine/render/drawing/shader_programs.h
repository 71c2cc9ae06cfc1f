#pragma once
#include <map>
#include <memory>
#include <tuple>

#include "engine/render/drawing/gpu_program.h"
#include "engine/render/shader.h"

namespace engine {

// The programs that the graphics card runs for each shader.
class ShaderPrograms {
public:
    enum class Use {
        Look,        // as it is seen
        Silhouette,  // as it is seen through a wall
        Depth        // only how far it is: for the maps of shadow and heights
    };
    // Makes the program current, so that its uniforms can be set; null when it cannot be used.
    GpuProgram* Start(const Shader& shader, Use use);

private:
    static std::unique_ptr<GpuProgram> Make(const Shader& shader, Use use, int quality);
    std::map<std::tuple<const Shader*, Use, int>, std::unique_ptr<GpuProgram>> programs_;
};

}  // namespace engine
