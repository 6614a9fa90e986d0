#pragma once

#include "engine/draw/material.h"
#include "engine/draw/mesh.h"

// Materials for bodies that one wants to touch. What they mirror is painted in the shaders: pale walls, a
// darker floor and a ring of light, which draws the flowing line along every shoulder. They are always there:
//     "Lacquer"  paint under a clear coat. Where the texture _LayerLerp is black it is matte primer still, as
//                far as _LayerLerpSlider goes: at 0 all is painted, at 1 only what the texture shows
//     "Chrome"   mirrors most
//     "Glass"    is seen through
//     "Rubber"   is matte, with a pale rim
//     "Polished" is matte and level, with a faint mirror image of what stands on it: the texture _Mirror,
//                drawn by a camera as far below as the eye is above, which looks up as that looks down and
//                doesn't see this body
//     "Cloth"    is soft: light goes round it
//     "Outline"  a dark line around a body, for a sub-mesh with all its triangles seen from behind; _Width in
//                pixels of the reference picture
// _Color is their colour, times that of the corners. A corner's alpha is the share of the open sky that it
// sees: 0 lies in deep shadow. _Apart, 0 to 1, lightens these shadows where the pieces stand apart.
namespace engine {

// What the shaders above have in common, for others of their kind. Goes at the beginning of
// Shader::properties; it declares _Color and _Apart.
//     vec4 Shown(vec3 light)               what a pixel returns
//     vec3 Albedo()                        its own colour
//     vec3 Lit(vec3 albedo, float wrap)    in the light of the room; more wrap is softer
//     vec3 Mirrored(float blur)            what it mirrors, sharp at 0
//     float Rim(float power)               0 seen from the front, 1 at the edge of the body
//     float Sky()                          how open it lies
extern const char* const SurfaceFunctions;

std::vector<Shader> SurfaceShaders();

} // namespace engine
