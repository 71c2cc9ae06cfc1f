layout(location = 0) in vec3 vertexPosition;
layout(location = 1) in vec4 vertexNormal;
layout(location = 2) in vec2 vertexUv;
layout(location = 3) in vec4 vertexColor;
layout(location = 4) in int vertexPlace;

uniform int firstPlace;
uniform int placesEach;  // of one instance

out vec3 worldPosition;
out vec3 worldNormal;
out vec2 uv;
out vec4 color;
flat out int materialPlace;
flat out float receivesShadow;

void main() {
    int place = (firstPlace + gl_InstanceID * placesEach + vertexPlace) * 4;
    vec4 x = texelFetch(places, place);
    vec4 y = texelFetch(places, place + 1);
    vec4 z = texelFetch(places, place + 2);
    vec4 drawn = texelFetch(places, place + 3);  // material, red-green-blue as one number, alpha, shadow
    material = int(drawn.x);
    materialPlace = material;
    receivesShadow = drawn.w;
    vec4 local = vec4(vertexPosition, 1.0);
    worldPosition = vec3(dot(x, local), dot(y, local), dot(z, local));
    // Normals stay upright on stretched things.
    vec3 normal = vec3(dot(cross(y.xyz, z.xyz), vertexNormal.xyz), dot(cross(z.xyz, x.xyz), vertexNormal.xyz),
                       dot(cross(x.xyz, y.xyz), vertexNormal.xyz));
    if (dot(x.xyz, cross(y.xyz, z.xyz)) < 0.0) normal = -normal;
    worldNormal = normal / max(length(normal), 1e-12);
    uv = vertexUv;
    vec3 tint = mod(floor(vec3(drawn.y) / vec3(1.0, 256.0, 65536.0)), 256.0) / 255.0;
    color = vertexColor * vec4(tint, drawn.z);
#ifdef HAS_SHAPE
    Shape(worldPosition, worldNormal);
#endif
    gl_Position = viewProjection * vec4(worldPosition, 1.0);
}
