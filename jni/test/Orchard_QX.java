package com.quorvel.orchard.qx;

import java.util.ArrayList;
import java.util.List;

/** Stands in for the game's activity; some of its services are missing. */
public class Orchard_QX {
    public static final List<String> done = new ArrayList<>();
    private static final Orchard_QX activity = new Orchard_QX();

    public static Object rtnActivity() {
        return activity;
    }

    public boolean DoCheckNetwork() {
        return false;
    }

    public void SendNotification(String text) {
        done.add(text);
    }

    public void StopCG() {
        throw new IllegalStateException("no video runs");
    }
}
