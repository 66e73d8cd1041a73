#pragma once

#include <SDL_image.h>

#include <vector>

#include "engine/files.h"
#include "engine/texture.h"
#include "engine/window.h"
#include "tests/engine/stage.h"
#include "tests/temp_folder.h"

// A picture of whole fields, each as many pixels wide and high as `field` says.
inline SDL_Surface* checkered(std::vector<std::vector<ink::Color>> rows, int field = 10) {
    const int width = static_cast<int>(rows[0].size()) * field;
    const int height = static_cast<int>(rows.size()) * field;
    SDL_Surface* surface =
        SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_ARGB8888);
    for (int y = 0; y < height; y += field) {
        for (int x = 0; x < width; x += field) {
            const ink::Color color = rows[y / field][x / field];
            const SDL_Rect rect{x, y, field, field};
            SDL_FillRect(surface, &rect, SDL_MapRGB(surface->format, color.r, color.g, color.b));
        }
    }
    return surface;
}

// PictureStage is a stage that is drawn, with a folder of resources for the test to fill.
class PictureStage : public Stage {
  protected:
    static void SetUpTestSuite() {
        ASSERT_TRUE(ink::Window::instance().open({"", 960, 640, true}));
    }
    static void TearDownTestSuite() { ink::Window::instance().close(); }

    PictureStage() {
        ink::Files::instance().setRoots({folder.path()});
        ink::TextureCache::instance().purge();
        ink::SpriteFrames::instance().purge();
    }

    void save(const char* name, SDL_Surface* surface) const {
        IMG_SavePNG(surface, (folder.path() / name).c_str());
        SDL_FreeSurface(surface);
    }

    TempFolder folder;
};
