package quorvel.sdk.android.framework;

/** What the native side offers to the publisher's Java half. */
public class JniLogic {
    public static native String GetInitInfo();

    public static native void SetLoginCheckInfo(String json);

    public static native void SetPayParam(String json);

    public static native String GetOrderParam();

    public static native void javaToCCallBack(String notify);
}
