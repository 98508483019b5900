#include "engine/render/Picture.h"

#include <GLES3/gl3.h>
#include <png.h>

#include <algorithm>
#include <stdexcept>

namespace Engine {

Picture Picture::Drawn(int width, int height) {
    Picture picture{width, height, std::vector<uint8_t>(size_t(width) * height * 4)};
    glPixelStorei(GL_PACK_ALIGNMENT, 4);
    glReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, picture.pixels.data());
    const size_t row = size_t(width) * 4;
    for (int y = 0; y < height / 2; ++y)
        std::swap_ranges(picture.pixels.begin() + y * row, picture.pixels.begin() + (y + 1) * row,
                         picture.pixels.begin() + (height - 1 - y) * row);
    return picture;
}

Picture Picture::ReadPng(const std::string& path) {
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    if (png_image_begin_read_from_file(&image, path.c_str())) {
        image.format = PNG_FORMAT_RGBA;
        Picture picture{int(image.width), int(image.height), std::vector<uint8_t>(PNG_IMAGE_SIZE(image))};
        if (png_image_finish_read(&image, nullptr, picture.pixels.data(), 0, nullptr))
            return picture;
    }
    throw std::runtime_error("The picture " + path + " can't be read: " + image.message);
}

Color Picture::At(int x, int y) const {
    if (x < 0 || y < 0 || x >= width || y >= height)
        throw std::out_of_range("This pixel lies outside the picture.");
    const uint8_t* p = &pixels[(size_t(y) * width + x) * 4];
    return Color{float(p[0]), float(p[1]), float(p[2]), float(p[3])} * (1.0f / 255);
}

void Picture::WritePng(const std::string& path) const {
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    image.width = png_uint_32(width);
    image.height = png_uint_32(height);
    image.format = PNG_FORMAT_RGBA;
    if (!png_image_write_to_file(&image, path.c_str(), 0, pixels.data(), 0, nullptr))
        throw std::runtime_error("The picture " + path + " can't be written: " + image.message);
}

} // namespace Engine
