// Blurs a texture along one way.
#ifdef VERTEX
out vec2 place;
void main() {
    place = vec2(gl_VertexID & 1, gl_VertexID >> 1) * 2.0;  // one triangle over everything
    gl_Position = vec4(place * 2.0 - 1.0, 0.0, 1.0);
}
#else
in vec2 place;
out vec4 result;
uniform sampler2D source;
uniform vec2 way;

void main() {
    const int kSteps = 6;
    float sum = 0.0, weights = 0.0;
    for (int i = -kSteps; i <= kSteps; ++i) {
        float part = float(i) / float(kSteps);
        float weight = exp(-2.5 * part * part);
        sum += weight * texture(source, place + way * part).r;
        weights += weight;
    }
    result = vec4(sum / weights);
}
#endif
