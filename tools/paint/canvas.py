"""Turns SVG texts into picture files, in this process, with librsvg and cairo."""

import ctypes
import os
import struct
import zlib

rsvg = ctypes.CDLL("librsvg-2.so.2")
cairo = ctypes.CDLL("libcairo.so.2")
pixbuf = ctypes.CDLL("libgdk_pixbuf-2.0.so.0")
gobject = ctypes.CDLL("libgobject-2.0.so.0")

ARGB32 = 0
PNG_SIGNATURE = b"\x89PNG\r\n\x1a\n"
PNG_COLOUR_TYPES = {3: 2, 4: 6}  # by the number of channels


class Rectangle(ctypes.Structure):
    _fields_ = [(name, ctypes.c_double) for name in ("x", "y", "width", "height")]


class Error(ctypes.Structure):
    _fields_ = [("domain", ctypes.c_uint32), ("code", ctypes.c_int), ("message", ctypes.c_char_p)]


ErrorSlot = ctypes.POINTER(Error)


def declare(function, result, *arguments):
    function.restype = result
    function.argtypes = arguments
    return function


Pointer, Text, Int = ctypes.c_void_p, ctypes.c_char_p, ctypes.c_int
read_svg = declare(
    rsvg.rsvg_handle_new_from_data, Pointer, Text, ctypes.c_size_t, ctypes.POINTER(ErrorSlot)
)
draw_svg = declare(
    rsvg.rsvg_handle_render_document,
    Int,
    Pointer,
    Pointer,
    ctypes.POINTER(Rectangle),
    ctypes.POINTER(ErrorSlot),
)
new_surface = declare(cairo.cairo_image_surface_create, Pointer, Int, Int, Int)
free_surface = declare(cairo.cairo_surface_destroy, None, Pointer)
new_context = declare(cairo.cairo_create, Pointer, Pointer)
free_context = declare(cairo.cairo_destroy, None, Pointer)
write_png = declare(cairo.cairo_surface_write_to_png, Int, Pointer, Text)
load_pixbuf = declare(pixbuf.gdk_pixbuf_new_from_file, Pointer, Text, ctypes.POINTER(ErrorSlot))
save_pixbuf = declare(
    pixbuf.gdk_pixbuf_savev,
    Int,
    Pointer,
    Text,
    Text,
    ctypes.POINTER(Text),
    ctypes.POINTER(Text),
    ctypes.POINTER(ErrorSlot),
)
pixels_of = declare(pixbuf.gdk_pixbuf_read_pixels, Pointer, Pointer)
channels_of = declare(pixbuf.gdk_pixbuf_get_n_channels, Int, Pointer)
stride_of = declare(pixbuf.gdk_pixbuf_get_rowstride, Int, Pointer)
free_object = declare(gobject.g_object_unref, None, Pointer)


def message(slot):
    return slot.contents.message.decode() if slot else "unknown error"


def write_picture(svg, width, height, path):
    """Renders an SVG text into a PNG, or into a JPEG where the path ends so."""
    error = ErrorSlot()
    data = svg.encode()
    handle = read_svg(data, len(data), error)
    if not handle:
        raise ValueError(f"drawing can't be read: {message(error)}")
    surface = new_surface(ARGB32, width, height)
    context = new_context(surface)
    drawn = draw_svg(handle, context, Rectangle(0, 0, width, height), error)
    free_context(context)
    free_object(handle)
    png = f"{path}.{os.getpid()}"  # several builds may share the folder
    written = write_png(surface, os.fsencode(png))
    free_surface(surface)
    if not drawn:
        raise ValueError(f"drawing can't be rendered: {message(error)}")
    if written != 0:
        raise OSError(f"{path} can't be written")
    if str(path).endswith(".jpg"):
        to_jpeg(png)
    else:
        unfilter(png, width, height)
    os.replace(png, path)


def unfilter(path, width, height):
    """Writes a PNG anew with its rows as they are. Flat colours pack as well without the row filters
    that cairo chooses, and the game reads them up to three times as fast."""
    error = ErrorSlot()
    picture = load_pixbuf(os.fsencode(path), error)
    if not picture:
        raise OSError(f"{path}: {message(error)}")
    start, channels, stride = pixels_of(picture), channels_of(picture), stride_of(picture)
    rows = [b"\0" + ctypes.string_at(start + y * stride, width * channels) for y in range(height)]
    free_object(picture)
    header = struct.pack(">IIBBBBB", width, height, 8, PNG_COLOUR_TYPES[channels], 0, 0, 0)
    chunks = (b"IHDR" + header, b"IDAT" + zlib.compress(b"".join(rows)), b"IEND")
    with open(path, "wb") as file:
        file.write(PNG_SIGNATURE)
        for chunk in chunks:
            file.write(struct.pack(">I", len(chunk) - 4) + chunk)
            file.write(struct.pack(">I", zlib.crc32(chunk)))


def to_jpeg(path):
    error = ErrorSlot()
    picture = load_pixbuf(os.fsencode(path), error)
    keys, values = (Text * 2)(b"quality", None), (Text * 2)(b"92", None)
    if not picture or not save_pixbuf(picture, os.fsencode(path), b"jpeg", keys, values, error):
        raise OSError(f"{path}: {message(error)}")
    free_object(picture)
