#include "engine/window.h"

#include <SDL.h>
#include <SDL_image.h>
#include <X11/Xlib.h>
#include <malloc.h>

#include <algorithm>
#include <optional>
#include <unordered_map>

#include "engine/canvas.h"
#include "engine/director.h"
#include "engine/log.h"
#include "engine/text.h"
#include "engine/text_field.h"
#include "engine/texture.h"
#include "engine/touch.h"

namespace ink {

// --- Snapshot -----------------------------------------------------------------------------------

Color Snapshot::at(Point inWindow) const {
    const Point pixel = Director::instance().pointsToPixels().apply(inWindow);
    const int x = static_cast<int>(std::floor(pixel.x));
    const int y = height - 1 - static_cast<int>(std::floor(pixel.y));
    return x >= 0 && x < width && y >= 0 && y < height ? pixels[y * width + x] : kBlack;
}

bool Snapshot::save(const std::filesystem::path& file) const {
    SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormatFrom(
        const_cast<Color*>(pixels.data()), width, height, 24, width * 3, SDL_PIXELFORMAT_RGB24);
    const bool saved = surface && IMG_SavePNG(surface, file.c_str()) == 0;
    if (!saved) logError("window", "Can't save %s: %s", file.c_str(), SDL_GetError());
    SDL_FreeSurface(surface);
    return saved;
}

// --- Opening and closing ------------------------------------------------------------------------

namespace {

using XServer = std::unique_ptr<Display, decltype([](Display* x) { XCloseDisplay(x); })>;

// SDL draws through GLX unless told otherwise. Where the X server has none, EGL does as well.
// To be closed after SDL has opened its own: a server may start afresh when its last client goes.
XServer openXServer() {
    XServer server(XOpenDisplay(nullptr));
    // Newer versions of SDL prefer Wayland, which doesn't tell a window that it is minimised.
    if (server) SDL_SetHint(SDL_HINT_VIDEODRIVER, "x11");
    int unused = 0;
    if (server && !XQueryExtension(server.get(), "GLX", &unused, &unused, &unused)) {
        SDL_SetHint(SDL_HINT_VIDEO_X11_FORCE_EGL, "1");
    }
    return server;
}

}  // namespace

struct Window::Impl {
    Options options;
    SDL_Window* window = nullptr;
    SDL_Renderer* renderer = nullptr;
    std::unique_ptr<Canvas> canvas;
    std::optional<Point> restingAt;  // where the button went down, until the mouse has left it

    ~Impl() {
        canvas = nullptr;  // first: it tells the pictures that the renderer goes
        if (renderer) SDL_DestroyRenderer(renderer);
        if (window) SDL_DestroyWindow(window);
    }

    // Null when the window stands, or else what can be done about it.
    const char* open() {
        const XServer server = options.headless ? nullptr : openXServer();
        const char* const toDesktop = "start it on a desktop, without SDL_VIDEODRIVER";
        if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) return toDesktop;
        // Without a screen SDL takes a driver that nobody sees. That is right when asked for only.
        const char* asked = SDL_GetHint(SDL_HINT_VIDEODRIVER);
        if (!isSeen() && !(asked && *asked)) {
            SDL_SetError("there is no screen");
            return toDesktop;
        }
        SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);  // nothing here has a depth
        const Uint32 flags = options.headless ? 0 : SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI;
        constexpr int kLongestSide = 16384;  // older versions of SDL refuse more, newer ones cut it
        if (std::max(options.width, options.height) > kLongestSide) {
            SDL_SetError("it is too large");
        } else {
            window = SDL_CreateWindow(options.title.c_str(), SDL_WINDOWPOS_CENTERED,
                                      SDL_WINDOWPOS_CENTERED, options.width, options.height, flags);
        }
        if (!window) return "choose a smaller one";
        renderer = SDL_CreateRenderer(window, -1, 0);
        if (renderer) canvas = std::make_unique<Canvas>(renderer);
        if (canvas && (canvas->canBlend() || !isSeen())) return nullptr;
        return "install a graphics driver with OpenGL, and leave SDL_RENDER_DRIVER unset";
    }

    static bool isSeen() {
        const std::string_view driver = SDL_GetCurrentVideoDriver();
        return driver != "offscreen" && driver != "dummy";
    }

    Size pixels() const {
        int width = 0;
        int height = 0;
        SDL_GetRendererOutputSize(renderer, &width, &height);
        return {static_cast<float>(width), static_cast<float>(height)};
    }

    // On dense screens the pointer's places count fewer units than there are pixels.
    Point toPoints(int x, int y) const {
        int width = 1;
        int height = 1;
        SDL_GetWindowSize(window, &width, &height);
        const Size size = pixels();
        return Director::instance().pixelsToPoints(
            {(static_cast<float>(x) + 0.5f) * size.width / static_cast<float>(width),
             (static_cast<float>(y) + 0.5f) * size.height / static_cast<float>(height)});
    }

    // As on a touch screen, a press rests until it has come some way, and that is its first step.
    // So a shaky click stays a tap, and however slowly a drag begins, it can be told from one.
    bool isDraggedTo(Point at) {
        constexpr float kSlack = 8;
        if (restingAt && (at - *restingAt).length() >= kSlack) restingAt.reset();
        return !restingAt;
    }
};

Window::Window() {
    // Pictures come and go by the megabyte. Memory that is given back to the system at once has to
    // be mapped again page by page, which takes longer than decoding the next picture into it.
    constexpr int kKeptBytes = 32 << 20;
    mallopt(M_MMAP_THRESHOLD, kKeptBytes);
    mallopt(M_TRIM_THRESHOLD, kKeptBytes);
}

Window::~Window() = default;

Window& Window::instance() {
    static auto* window = new Window;  // the system's own clean-up must not outrun it
    return *window;
}

bool Window::open(const Options& options) {
    close();
    if (options.headless) {
        SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, "offscreen", SDL_HINT_OVERRIDE);
    }
    // The software renderer knows no blending of our own.
    SDL_SetHint(SDL_HINT_RENDER_DRIVER, "opengl");
    SDL_SetHint(SDL_HINT_RENDER_BATCHING, "1");
    // Or else a long composition comes in pieces that can't be told from new ones.
    SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1");
    auto impl = std::make_unique<Impl>();
    impl->options = options;
    if (const char* advice = impl->open()) {
        logError("window", "There is no window to be had (%s): %s", SDL_GetError(), advice);
        return false;
    }
    impl_ = std::move(impl);
    SDL_StopTextInput();  // it is on from the start, and an input method would pop up
    Director::instance().setWindowPixels(impl_->pixels());
    return true;
}

void Window::close() {
    impl_ = nullptr;
}

void Window::resize(int width, int height) {
    if (!impl_) return;
    Options options = impl_->options;
    options.width = width;
    options.height = height;
    if (options.headless) {  // what stands in for the screen can't change its size
        open(options);
    } else {
        SDL_SetWindowSize(impl_->window, width, height);
        Director::instance().setWindowPixels(impl_->pixels());
    }
}

// --- Events -------------------------------------------------------------------------------------

void Window::pumpEvents() {
    SDL_Event event;
    while (impl_ && SDL_PollEvent(&event))
        handle(event);
}

void Window::handle(const SDL_Event& event) {
    TouchDispatcher& touches = TouchDispatcher::instance();
    switch (event.type) {
        case SDL_QUIT:
            Director::instance().end();
            break;
        case SDL_MOUSEBUTTONDOWN:
            if (event.button.button == SDL_BUTTON_LEFT) {
                impl_->restingAt = impl_->toPoints(event.button.x, event.button.y);
                touches.press(*impl_->restingAt);
            }
            break;
        case SDL_MOUSEMOTION: {
            const Point at = impl_->toPoints(event.motion.x, event.motion.y);
            if (impl_->isDraggedTo(at)) touches.move(at);
            break;
        }
        case SDL_MOUSEBUTTONUP:
            if (event.button.button == SDL_BUTTON_LEFT) {
                touches.release(impl_->toPoints(event.button.x, event.button.y));
            }
            break;
        case SDL_TEXTINPUT:
            TextInput::instance().type(event.text.text);
            break;
        case SDL_TEXTEDITING:
            TextInput::instance().compose(event.edit.text);
            break;
        case SDL_TEXTEDITING_EXT:  // a longer one, which is ours to free
            TextInput::instance().compose(event.editExt.text);
            SDL_free(event.editExt.text);
            break;
        case SDL_KEYDOWN:
            handleKey(event.key.keysym.sym);
            break;
        case SDL_WINDOWEVENT:
            handleWindow(event.window.event);
            break;
        default:
            break;
    }
}

void Window::handleKey(int key) {
    using Key = TextInput::Key;
    static const std::unordered_map<int, Key> kKeys = {
        {SDLK_BACKSPACE, Key::Backspace}, {SDLK_DELETE, Key::Delete},   {SDLK_LEFT, Key::Left},
        {SDLK_RIGHT, Key::Right},         {SDLK_HOME, Key::Home},       {SDLK_END, Key::End},
        {SDLK_RETURN, Key::Return},       {SDLK_KP_ENTER, Key::Return}, {SDLK_ESCAPE, Key::Escape}};
    const auto found = kKeys.find(key);
    if (found != kKeys.end()) TextInput::instance().press(found->second);
}

void Window::handleWindow(int event) {
    drawAllAnew();  // whatever happened to it, it may have lost its picture
    switch (event) {
        case SDL_WINDOWEVENT_SIZE_CHANGED:
            Director::instance().setWindowPixels(impl_->pixels());
            break;
        case SDL_WINDOWEVENT_LEAVE:
            // A pressed pointer that the system holds for us may come back.
            if (!(SDL_GetWindowFlags(impl_->window) & SDL_WINDOW_MOUSE_CAPTURE)) {
                TouchDispatcher::instance().cancel();
            }
            break;
        case SDL_WINDOWEVENT_FOCUS_LOST:
            TouchDispatcher::instance().cancel();
            break;
        case SDL_WINDOWEVENT_MINIMIZED:
            TouchDispatcher::instance().cancel();
            if (onMinimised) onMinimised();
            break;
        case SDL_WINDOWEVENT_RESTORED:
        case SDL_WINDOWEVENT_MAXIMIZED:  // all that is said when it comes back as large as it was
            if (onRestored) onRestored();
            break;
        default:
            break;
    }
}

// --- Drawing ------------------------------------------------------------------------------------

void Window::draw() {
    if (!impl_ || Director::instance().isStopped()) return;
    if (SDL_GetWindowFlags(impl_->window) & SDL_WINDOW_MINIMIZED) return;
    Font::trim();
    Director::instance().draw(*impl_->canvas);
    if (hasLostLastFrame()) Director::instance().draw(*impl_->canvas);
    SDL_RenderPresent(impl_->renderer);
}

// Drawing makes the driver take on the window's size, and a new one costs it the last frame. Only
// then do the events surely tell of that size.
bool Window::hasLostLastFrame() {
    if (!impl_->canvas->drawsOnlyChanges()) return false;
    SDL_RenderFlush(impl_->renderer);
    SDL_PumpEvents();
    if (!SDL_HasEvent(SDL_WINDOWEVENT)) return false;
    pumpEvents();
    return true;
}

void Window::drawAllAnew() {
    if (impl_) impl_->canvas->drawAllAnew();
}

float Window::drawnShare() const {
    return impl_ ? impl_->canvas->drawnShare() : 0;
}

Snapshot Window::snapshot() {
    if (!impl_) return {};
    Director::instance().draw(*impl_->canvas);
    const Size size = impl_->pixels();
    Snapshot picture{static_cast<int>(size.width), static_cast<int>(size.height), {}};
    picture.pixels.resize(static_cast<std::size_t>(picture.width) * picture.height);
    static_assert(sizeof(Color) == 3);
    SDL_RenderReadPixels(impl_->renderer, nullptr, SDL_PIXELFORMAT_RGB24, picture.pixels.data(),
                         picture.width * 3);
    return picture;
}

Ref<Texture> Window::pictureOf(Node& node) {
    if (!impl_) return nullptr;
    Canvas& canvas = *impl_->canvas;
    const Transform place = node.parent() ? node.parent()->toWindow() : Transform{};
    return canvas.record(Director::instance().winSize(), [&] { node.visit(canvas, place, 1); });
}

bool Window::savePicture(const std::filesystem::path& file) {
    return snapshot().save(file);
}

}  // namespace ink
