// Enlarges the developed scene to the screen and puts the interface over it.
#ifdef VERTEX
void main() { gl_Position = vec4(vec2(gl_VertexID & 1, gl_VertexID >> 1) * 4.0 - 1.0, 0.0, 1.0); }
#else
uniform vec2 size, place;     // of the picture in the window
uniform sampler2D keptMap;    // an earlier picture, which fades
uniform float kept;
out vec4 result;

float Bright(vec3 c) { return dot(c, vec3(0.3, 0.6, 0.1)); }

// Averages colours along edges, which removes their steps.
vec3 Smoothed(vec2 uv)
{
    vec2 pixel = 1.0 / vec2(textureSize(image, 0));
    vec3 middle = textureLod(image, uv, 0.0).rgb;
    float a = Bright(textureLod(image, uv + vec2(-0.75, -0.75) * pixel, 0.0).rgb);
    float b = Bright(textureLod(image, uv + vec2(0.75, -0.75) * pixel, 0.0).rgb);
    float c = Bright(textureLod(image, uv + vec2(-0.75, 0.75) * pixel, 0.0).rgb);
    float d = Bright(textureLod(image, uv + vec2(0.75, 0.75) * pixel, 0.0).rgb);
    float here = Bright(middle), low = min(here, min(min(a, b), min(c, d))), high = max(here, max(max(a, b), max(c, d)));
    vec2 along = vec2(c + d - a - b, a + c - b - d);
    along /= min(abs(along.x), abs(along.y)) + 0.06 * (a + b + c + d) + 0.002;
    along = clamp(along, -6.0, 6.0) * pixel;
    vec3 near = 0.5 * (textureLod(image, uv - along / 6.0, 0.0).rgb + textureLod(image, uv + along / 6.0, 0.0).rgb);
    vec3 wide = 0.5 * near + 0.25 * (textureLod(image, uv - along / 2.0, 0.0).rgb + textureLod(image, uv + along / 2.0, 0.0).rgb);
    float reached = Bright(wide);
    return reached < low || reached > high ? near : wide;
}

void main()
{
    vec2 pixel = gl_FragCoord.xy - place;
#ifdef SMOOTH
    result = vec4(Smoothed(pixel / size), textureLod(image, pixel / size, 0.0).a);
#else
    vec3 behind = textureLod(image, pixel / size, 0.0).rgb;
#ifdef DISSOLVE
    behind = mix(behind, texelFetch(keptMap, ivec2(pixel), 0).rgb, kept);
#endif
    vec4 front = texelFetch(softMap, ivec2(pixel), 0);     // its colours are multiplied by alpha already
    result = vec4(behind * (1.0 - front.a) + front.rgb, 1.0);
#endif
}
#endif
