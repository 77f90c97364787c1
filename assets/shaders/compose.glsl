// Puts the interface over the scene.
#ifdef VERTEX
void main() { gl_Position = vec4(vec2(gl_VertexID & 1, gl_VertexID >> 1) * 4.0 - 1.0, 0.0, 1.0); }
#else
out vec4 result;

void main()
{
    ivec2 at = ivec2(gl_FragCoord.xy);
    vec4 front = texelFetch(softMap, at, 0);      // its colours are multiplied by alpha already
    result = vec4(texelFetch(image, at, 0).rgb * (1.0 - front.a) + front.rgb, 1.0);
}
#endif
