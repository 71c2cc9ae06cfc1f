#pragma once

namespace engine {

// One shader for everything on a canvas, so that a whole menu can be one draw call. Edges are smooth at any
// size, since shapes and letters are described by the distance to their edge.
inline constexpr const char* kCanvasVertexShader = R"(#version 330 core
layout(location = 0) in vec3 position;
layout(location = 1) in vec2 coordIn;
layout(location = 2) in vec4 shapeIn;
layout(location = 3) in vec2 slideIn;
layout(location = 4) in vec4 colorIn;
layout(location = 5) in vec4 outlineIn;
layout(location = 6) in float outlineWidthIn;
layout(location = 7) in vec2 kindAndMask;
uniform mat4 projection;
out vec3 place;
out vec2 coord;
out vec4 color;
flat out vec4 shape;
flat out vec2 slide;
flat out vec4 outline;
flat out float outlineWidth;
flat out int kind;
flat out int mask;

void main() {
    gl_Position = projection * vec4(position, 1);
    place = position;
    coord = coordIn;
    shape = shapeIn;
    slide = slideIn;
    color = colorIn;
    outline = outlineIn;
    outlineWidth = outlineWidthIn;
    kind = int(kindAndMask.x * 255 + 0.5);
    mask = int(kindAndMask.y * 255 + 0.5);
}
)";

inline constexpr const char* kCanvasFragmentShader = R"(#version 330 core
in vec3 place;
in vec2 coord;
in vec4 color;
flat in vec4 shape;
flat in vec2 slide;
flat in vec4 outline;
flat in float outlineWidth;
flat in int kind;
flat in int mask;
uniform sampler2D icons, letters, picture;
uniform vec2 letterTexels;
uniform float letterReach;  // texels
uniform vec4 masks[192];    // three for each
out vec4 result;

float RoundRect(vec2 point, vec2 extent, float radius) {
    vec2 corner = abs(point) - extent + radius;
    return min(max(corner.x, corner.y), 0.0) + length(max(corner, 0.0)) - radius;
}

float Masked() {
    float seen = 1.0;
    for (int i = mask; i > 0;) {
        vec4 form = masks[i * 3 - 1];
        vec2 point = vec2(dot(masks[i * 3 - 3], vec4(place, 1)), dot(masks[i * 3 - 2], vec4(place, 1)));
        float distance = RoundRect(point, form.xy, form.z);
        float inside = clamp(0.5 - distance / max(fwidth(distance), 1e-5), 0.0, 1.0);
        seen *= form.w < 0.0 ? 1.0 - inside : inside;
        i = int(abs(form.w));
    }
    return seen;
}

void main() {
    float pixel = max(length(fwidth(coord)) * 0.7071, 1e-6);  // of `coord`
    vec4 texel = vec4(1);
    vec4 face = color;
    if (kind == 0) {
        float distance = RoundRect(coord, shape.xy, shape.z);
        if (slide != vec2(0)) distance = max(distance, RoundRect(coord - slide, shape.xy, shape.z));
        float blur = shape.w + pixel;
        // A blurred edge falls off like a shadow does, slowly at both ends.
        float seen = clamp(0.5 - distance / blur, 0.0, 1.0);
        if (shape.w > 0.0) seen = smoothstep(0.0, 1.0, clamp(0.5 - 0.5 * distance / shape.w, 0.0, 1.0));
        if (outlineWidth > 0.0)
            face = mix(face, outline, clamp(0.5 + (distance + outlineWidth) / pixel, 0.0, 1.0));
        texel.a = seen;
    } else if (kind == 2) {
        float texelsToPixel = length(fwidth(coord * letterTexels)) * 0.7071;
        float sharp = max(texelsToPixel / (2.0 * letterReach), 1e-4);
        float blur = sharp + shape.y;
        float edge = max(shape.x, blur * 0.5 + 0.01);  // where the distances end nothing may be seen
        texel.a = clamp(0.5 + (texture(letters, coord).a - edge) / blur, 0.0, 1.0);
        if (shape.z > 0.0) {
            float over = clamp(0.5 + (texture(letters, coord + slide).a - shape.z) / sharp, 0.0, 1.0);
            texel.a *= (1.0 - over) / max(1.0 - over * face.a, 0.004);
        }
    } else {
        texel = kind == 1 ? texture(icons, coord) : texture(picture, coord);
    }
    result = face * texel;
    // A little noise, less than colours can tell, hides the steps in wide soft light.
    float noise = (fract(52.9829 * fract(dot(gl_FragCoord.xy, vec2(0.06711, 0.005837)))) - 0.5) / 255.0;
    result.rgb += noise;
    if (kind == 1 && result.a > 0.0 && result.a < 1.0) result.a += noise * 1.5;
    result.a *= Masked();
}
)";

}  // namespace engine
