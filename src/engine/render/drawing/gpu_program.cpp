#include "engine/render/drawing/gpu_program.h"

#include <epoxy/gl.h>
#include <glm/gtc/type_ptr.hpp>

#include <sstream>
#include <vector>

#include "engine/core/log.h"
#include "engine/render/texture.h"

namespace engine {
namespace {

// Drivers report a line's number, but few also the file's. So `#line N "file"` gives them the number
// N + kLinesOfFile * (the file's number), from which their messages get the name back.
constexpr size_t kLinesOfFile = 10000;

struct NumberedSource {
    std::string text;
    std::vector<std::string> files{""};
};

NumberedSource NumberFiles(const std::string& source) {
    NumberedSource result;
    std::istringstream lines(source);
    for (std::string line; std::getline(lines, line); result.text += line + "\n") {
        const size_t quote = line.find('"');
        if (!line.starts_with("#line ") || quote == std::string::npos) continue;
        const std::string file = line.substr(quote + 1, line.rfind('"') - quote - 1);
        if (file != result.files.back()) result.files.push_back(file);
        line =
            "#line " + std::to_string(std::stoul(line.substr(6)) + kLinesOfFile * (result.files.size() - 1));
    }
    return result;
}

// "0:20023(5): error" and "0(20023) : error" become "file:23: error".
std::string NameFiles(const std::string& message, const std::vector<std::string>& files) {
    std::string result;
    std::istringstream lines(message);
    for (std::string line; std::getline(lines, line);) {
        for (size_t at = 0; (at = line.find_first_of("0123456789", at)) != std::string::npos;) {
            const size_t end = std::min(line.find_first_not_of("0123456789", at), line.size());
            const size_t number = end - at < 9 ? std::stoul(line.substr(at, end - at)) : 0;
            if (const size_t file = number / kLinesOfFile; file > 0 && file < files.size()) {
                const size_t colon = line.find(": ", end);
                line = files[file] + ":" + std::to_string(number % kLinesOfFile) +
                       (colon == std::string::npos ? line.substr(end) : line.substr(colon));
                break;
            }
            at = end;
        }
        result += (result.empty() ? "" : "\n") + line;
    }
    return result;
}

GLuint Compile(GLenum kind, const std::string& name, const std::string& source) {
    const NumberedSource numbered = NumberFiles(source);
    const GLuint shader = glCreateShader(kind);
    const char* text = numbered.text.c_str();
    glShaderSource(shader, 1, &text, nullptr);
    glCompileShader(shader);
    GLint compiled = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &compiled);
    if (compiled) return shader;
    char message[4096] = "";
    glGetShaderInfoLog(shader, sizeof message, nullptr, message);
    Log::Error("The shader '" + name + "' cannot be used: " + NameFiles(message, numbered.files));
    glDeleteShader(shader);
    return 0;
}

}  // namespace

GpuProgram::GpuProgram(std::string name, std::string vertexSource, std::string fragmentSource)
    : name_(std::move(name)),
      vertexSource_(std::move(vertexSource)),
      fragmentSource_(std::move(fragmentSource)) {}

bool GpuProgram::Build() {
    places_.clear();
    const GLuint vertex = Compile(GL_VERTEX_SHADER, name_, vertexSource_);
    const GLuint fragment = vertex ? Compile(GL_FRAGMENT_SHADER, name_, fragmentSource_) : 0;
    if (!fragment) {
        glDeleteShader(vertex);
        return false;
    }
    glAttachShader(program_.Id(), vertex);
    glAttachShader(program_.Id(), fragment);
    glLinkProgram(program_.Id());
    glDeleteShader(vertex);
    glDeleteShader(fragment);
    GLint linked = 0;
    glGetProgramiv(program_.Id(), GL_LINK_STATUS, &linked);
    if (linked) {
        // The uniform block "Frame" is shared by all programs that have one.
        if (const GLuint frame = glGetUniformBlockIndex(program_.Id(), "Frame"); frame != GL_INVALID_INDEX)
            glUniformBlockBinding(program_.Id(), frame, 0);
        return true;
    }
    char message[4096] = "";
    glGetProgramInfoLog(program_.Id(), sizeof message, nullptr, message);
    Log::Error("The shader '" + name_ + "' cannot be used: " + message);
    return false;
}

bool GpuProgram::Use() {
    if (!Gpu::Ready()) return false;
    if (program_.Prepare()) broken_ = !Build();
    if (!broken_) glUseProgram(program_.Id());
    return !broken_;
}

int GpuProgram::Place(std::string_view name) {
    const auto known = places_.find(name);
    if (known != places_.end()) return known->second;
    const std::string text(name);
    return places_[text] = glGetUniformLocation(program_.Id(), text.c_str());
}

void GpuProgram::Set(std::string_view name, int value) { glUniform1i(Place(name), value); }
void GpuProgram::Set(std::string_view name, float value) { glUniform1f(Place(name), value); }
void GpuProgram::Set(std::string_view name, Vec2 value) { glUniform2f(Place(name), value.x, value.y); }
void GpuProgram::Set(std::string_view name, Vec3 value) {
    glUniform3f(Place(name), value.x, value.y, value.z);
}
void GpuProgram::Set(std::string_view name, Vec4 value) {
    glUniform4f(Place(name), value.x, value.y, value.z, value.w);
}
void GpuProgram::Set(std::string_view name, const Mat4& value) {
    glUniformMatrix4fv(Place(name), 1, GL_FALSE, glm::value_ptr(value));
}
void GpuProgram::Set(std::string_view name, const Vec4* values, int count) {
    glUniform4fv(Place(name), count, glm::value_ptr(*values));
}
void GpuProgram::Set(std::string_view name, int unit, Texture* texture) {
    if (Place(name) < 0) return;
    static Texture white = [] {
        Picture picture(1, 1);
        picture.pixels = {255, 255, 255, 255};
        return Texture(std::move(picture));
    }();
    (texture ? *texture : white).Bind(unit);
    Set(name, unit);
}

}  // namespace engine
