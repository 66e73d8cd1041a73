#pragma once

#include <gtest/gtest.h>

#include "engine/director.h"

// Stage gives every test a fresh running scene and a clock that only it moves.
class Stage : public testing::Test {
  protected:
    Stage() {
        ink::Director& director = ink::Director::instance();
        director.reset();
        director.setWindowPixels({960, 640});
        director.clearDesignSize();
        scene = ink::Scene::create();
        director.runScene(scene);
        step(0.02);
    }
    ~Stage() override {
        scene = nullptr;
        ink::Director::instance().reset();
    }

    static void step(double seconds) { ink::Director::instance().step(seconds); }

    ink::Ref<ink::Scene> scene;
};
