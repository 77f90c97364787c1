// All 2D shapes: rounded boxes, discs, rings, sectors, shadows, pictures, letters.
// Software renderers pay for both sides of an `if`, so the commonest shapes have programs of their own: PICTURE for letters
// and pictures with plain edges, BOX for boxes, discs and shadows.
LINK vec2 at;                 // pixels from the centre
LINK vec2 part;               // 0 to 1 over the shape
LINK vec2 screen;
flat LINK vec4 form, turn, picture, clip, first, second, edge;
flat LINK vec2 half_;
flat LINK vec2 alphaClipSoft, hub;  // hub: of the sector, from the centre
flat LINK uint flags;         // 1: the gradient runs to the right; 2: grey; 4: has a picture

#ifdef VERTEX
layout(location = 0) in vec4 rect;
layout(location = 1) in vec4 formIn;       // radius, border, soft, skew
layout(location = 2) in vec4 turnIn;       // rotation, sector start, sector sweep, ring
layout(location = 3) in vec4 pictureIn;
layout(location = 4) in vec4 firstIn;
layout(location = 5) in vec4 secondIn;
layout(location = 6) in uint flagsIn;
layout(location = 7) in vec4 edgeIn;
layout(location = 8) in vec4 clipIn;
layout(location = 9) in vec2 alphaClipSoftIn;
layout(location = 10) in vec2 hubIn;
uniform vec2 size;

void main()
{
    form = formIn, turn = turnIn, picture = pictureIn, clip = clipIn, flags = flagsIn, alphaClipSoft = alphaClipSoftIn, hub = hubIn;
    first = firstIn.abgr, second = secondIn.abgr, edge = edgeIn.abgr;
    half_ = rect.zw * 0.5;
    float margin = (flags & 4u) != 0u && form.x == 0.0 ? 0.0 : form.z + 1.0;
    at = (vec2(gl_VertexID & 1, gl_VertexID >> 1) * 2.0 - 1.0) * (half_ + margin);
    part = at / rect.zw + 0.5;
    float a = turn.x * 2.0 * PI;
    vec2 p = mat2(cos(a), sin(a), -sin(a), cos(a)) * at;
    p.x -= form.w * p.y;
    screen = rect.xy + half_ + p;
    gl_Position = vec4(screen.x / size.x * 2.0 - 1.0, 1.0 - screen.y / size.y * 2.0, 0.0, 1.0);
}
#else
out vec4 result;

void main()
{
    if (any(lessThan(screen, clip.xy)) || any(greaterThan(screen, clip.xy + clip.zw)))
        discard;
    vec4 colour = mix(first, second, clamp((flags & 1u) != 0u ? part.x : part.y, 0.0, 1.0));
    float cover = 1.0;
#ifndef BOX
    if ((flags & 4u) != 0u)
        colour *= texture(image, mix(picture.xy, picture.zw, part));
#endif
#ifndef PICTURE
    if ((flags & 4u) == 0u || form.x > 0.0) {
        float radius = min(form.x, min(half_.x, half_.y));
        vec2 q = abs(at) - half_ + radius;
        float d = length(max(q, 0.0)) + min(max(q.x, q.y), 0.0) - radius;
        if (turn.w > 0.0)
            d = abs(d + turn.w * 0.5) - turn.w * 0.5;
        cover = form.z > 0.0 ? pow(1.0 - smoothstep(-form.z, form.z, d), 1.5) : clamp(0.5 - d, 0.0, 1.0);
        float inside = form.y > 0.0 ? clamp(0.5 - d - form.y, 0.0, 1.0) : 1.0;
        colour = mix(mix(colour, vec4(edge.rgb, 1.0), edge.a), colour, inside);
    }
#ifndef BOX
    if (turn.z < 1.0) {
        vec2 arm = at - hub;
        float angle = fract(atan(arm.x, -arm.y) / (2.0 * PI) - turn.y);
        float pixel = 1.0 / (2.0 * PI * max(length(arm), 1.0));
        cover *= clamp((turn.z - angle) / pixel + 0.5, 0.0, 1.0) * clamp(angle / pixel + 0.5, 0.0, 1.0);
    }
#endif
#endif
    if ((flags & 2u) != 0u)
        colour.rgb = vec3(dot(colour.rgb, vec3(0.3, 0.59, 0.11)));
    if (alphaClipSoft.y > 0.0) {
        vec2 inside = min(screen - clip.xy, clip.xy + clip.zw - screen) / alphaClipSoft.y;
        cover *= clamp(min(inside.x, inside.y), 0.0, 1.0);
    }
    result = vec4(colour.rgb, 1.0) * colour.a * cover * alphaClipSoft.x;
}
#endif
