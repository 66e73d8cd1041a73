package com.quorvel.orchard.common;

/** The view that plays the intro video. */
public class PlayVideoView {
    public static native void nativePlayCompletion();

    public static native void nativePlayJump();
}
