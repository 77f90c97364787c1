// A sea of diamond-shaped grids: depths and coasts run on across them, colours and borders tell whose they are.
#ifdef VERTEX
void main() { gl_Position = vec4(vec2(gl_VertexID & 1, gl_VertexID >> 1) * 4.0 - 1.0, 0.0, 1.0); }
#else
uniform vec2 size;              // of the picture
uniform vec3 sight;             // the middle of what is seen, and half its height; a grid is 1 wide
uniform float seconds, side, pulse;
uniform int own;
uniform vec4 countries[64];     // the first is nobody's
uniform sampler2D groundMap;    // height, grids to the nearest coast, light on the slope
uniform sampler2D gridMap;      // see SeaChart::Grid
out vec4 result;

const float STEP = 0.4472;      // between two parallel edges of a grid

vec4 GridAt(ivec2 at) { return texelFetch(gridMap, clamp(at, ivec2(0), ivec2(int(side) - 1)), 0) * 255.0; }

// A new owner's colour runs over the grid from one side.
float OwnerOf(vec4 grid, vec2 part)
{
    float turn = floor(grid.a / 16.0) * PI / 4.0;
    float way = dot(part - 0.5, -vec2(cos(turn), sin(turn))) * 0.7 + 0.5;
    return way * 254.0 < grid.b ? grid.r : grid.g;
}
bool Has(vec4 grid, float mark) { return mod(floor(grid.a / mark), 2.0) > 0.5; }

vec3 Sea(float height, float coast, vec2 p, float swell)
{
    vec3 water = mix(vec3(0.030, 0.115, 0.215), vec3(0.13, 0.44, 0.52), smoothstep(-0.62, 0.0, height));
    float contour = abs(fract(height * 8.0) - 0.5);
    water *= 1.0 + 0.12 * smoothstep(0.42, 0.5, contour);
    water *= 0.84 + 0.34 * swell;
    float glint = smoothstep(0.66, 0.92, swell);
    return water + vec3(0.10, 0.17, 0.19) * glint;
}

vec3 Land(float height, float light, float grain)
{
    vec3 grass = mix(vec3(0.40, 0.50, 0.27), vec3(0.58, 0.52, 0.38), smoothstep(0.30, 0.62, height + 0.16 * (grain - 0.5)));
    return mix(vec3(0.90, 0.82, 0.62), grass, smoothstep(0.035, 0.10, height)) * light * (0.90 + 0.2 * grain);
}

void main()
{
    float pixels = size.y / (2.0 * sight.z), fine = size.y / 720.0;      // for the width of a grid; for a unit of the interface
    vec2 p = sight.xy + (gl_FragCoord.xy - 0.5 * size) / pixels;
    vec2 cell = vec2(p.x + 2.0 * p.y, 2.0 * p.y - p.x);
    vec3 ground = texture(groundMap, cell / side).rgb;
    vec2 flow = vec2(seconds * 0.012, -seconds * 0.007);
    float swell = texture(noiseMap, vec3(p * vec2(0.21, 0.42) + flow, seconds * 0.021)).r;
    float grain = texture(noiseMap, vec3(p * vec2(0.9, 1.8), 0.4)).r;

    float wet = 1.0 - smoothstep(-0.006, 0.006, ground.r);
    vec3 colour = mix(Land(ground.r, ground.b, grain), Sea(ground.r, ground.g, p, swell), wet);
    float breath = 0.055 + 0.035 * sin(seconds * 0.9 + 7.0 * swell + cell.x);
    float foam = (1.0 - smoothstep(0.0, 0.030, abs(ground.g - breath))) * 0.5 + (1.0 - smoothstep(0.0, 0.05, ground.g)) * 0.75;
    colour = mix(colour, vec3(0.90, 0.97, 1.0), wet * foam * (0.55 + 0.45 * grain));

    ivec2 at = ivec2(floor(cell));
    vec2 part = fract(cell), far = (0.5 - abs(part - 0.5)) * STEP * pixels / fine;   // units to the nearest edges
    ivec2 next = ivec2(sign(part - 0.5));
    vec4 grid = GridAt(at), beside = GridAt(at + ivec2(next.x, 0)), above = GridAt(at + ivec2(0, next.y)), across = GridAt(at + next);
    float owner = OwnerOf(grid, part);
    bool a = OwnerOf(beside, 1.0 - part) != owner, b = OwnerOf(above, 1.0 - part) != owner;
    float border = min(a ? far.x : 99.0, b ? far.y : 99.0);
    if (!a && !b && OwnerOf(across, 1.0 - part) != owner) border = length(far);

    float edge = min(far.x, far.y);
    colour *= 1.0 + (owner > 0.5 ? 0.13 : 0.07) * (1.0 - smoothstep(0.2, 1.5, edge)) * smoothstep(20.0, 70.0, pixels / fine);
    if (owner > 0.5) {
        vec3 tone = countries[int(owner + 0.5)].rgb;
        bool isOwn = int(owner + 0.5) == own;
        float glass = mix(0.34, 0.60, wet) * (Has(grid, 2.0) ? 0.72 + 0.28 * pulse : 1.0);
        vec3 tinted = tone * (0.34 + 0.90 * dot(colour, vec3(0.4)));
        colour = mix(colour, tinted, glass);
        if (isOwn) colour *= 1.10 + 0.07 * sin(seconds * 0.7 + 0.5 * (cell.x + cell.y));
        float rim = max(1.0 - smoothstep(2.0, 3.2, border), 0.45 * exp(-border / 8.0));
        colour = mix(colour, mix(tone, vec3(1.0), isOwn ? 0.42 : 0.18), rim);
    }
    if (Has(grid, 1.0)) {
        bool c = !Has(beside, 1.0), d = !Has(above, 1.0);
        float line = min(c ? far.x : 99.0, d ? far.y : 99.0);
        colour = mix(colour * 1.12 + 0.03, vec3(1.0, 0.82, 0.40), max(1.0 - smoothstep(2.4, 3.6, line), 0.5 * exp(-line / 7.0)));
    }

    vec2 out_ = max(1.0 - cell, cell - (side - 1.0));                    // grids beyond the chart's border
    float beyond = max(out_.x, out_.y);
    float mist = smoothstep(-0.15, 2.2, beyond + 0.9 * (grain - 0.5));
    if (Has(grid, 4.0)) mist = max(mist, 0.94);
    colour = mix(colour, vec3(0.035, 0.075, 0.125) * (0.7 + 0.7 * swell), mist);
    colour = mix(colour, vec3(0.62, 0.74, 0.84), 0.35 * exp(-abs(beyond) * STEP * pixels / fine / 1.6));

    vec2 middle = gl_FragCoord.xy / size - 0.5;
    colour = clamp(colour * (1.06 - 0.42 * dot(middle, middle)), 0.0, 1.0);
#ifdef LIGHT
    colour = colour * colour * 0.8;
#endif
    result = vec4(colour, 1.0);
}
#endif
