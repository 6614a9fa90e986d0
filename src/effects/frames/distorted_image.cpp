/*
 * Chooses between the tiled frame of DistortedImageRenderer and the mitred outline, and takes the
 * corners from the rectangle first if asked to.
 */
#include "effects/frames/distorted_image.h"

#include "effects/frames/distorted_image_renderer.h"

namespace game {

void DistortedImage::BuildMesh(engine::ui::MeshBuilder& mesh) {
    if (fixControlPointsToRectCorners) {
        // Clockwise from the bottom left; corners set by hand are overwritten.
        const auto corners = Rect().LocalCorners();
        bl = corners[0];
        tl = corners[1];
        tr = corners[2];
        br = corners[3];
    }
    if (implementation == Implementation::FillMesh)
        DistortedImageRenderer{color, sprite, tl, tr, bl, br, innerColor}.FillMeshDistortCorners(mesh);
    else
        CreateMesh2(mesh);
}

bool DistortedImage::CanBeOutlined() const {
    return sprite && DistortedImageRenderer{.tl = tl, .tr = tr, .bl = bl, .br = br}.HasCorners();
}

} // namespace game
