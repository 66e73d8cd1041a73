import com.quorvel.orchard.common.PlayVideoView;
import com.quorvel.orchard.qx.Orchard_QX;
import java.util.List;
import quorvel.sdk.android.framework.JavaLogic;
import quorvel.sdk.android.framework.JniLogic;

/** Plays the native half of the platform from a real Java machine; the argument is its folder. */
public class PlatformTest {
    /** Starts the platform, opens its login and waits for the account server; answers the account. */
    private static native String logIn();

    /** Uses the device's services and answers what the two network checks said. */
    private static native String useDevice();

    public static void main(String[] arguments) {
        System.load(arguments[0] + "/libplatform-jni.so");
        System.load(arguments[0] + "/libplatform-test-jni.so");

        check(JniLogic.GetInitInfo().startsWith("{\"is_target_android\":true,"), "start-up info");
        equal(logIn(), "沙\uD840\uDC00");
        equal(JavaLogic.heard, List.of("{\"notifyType\":1,\"notifyCode\":-1}",
                "{\"notifyType\":2,\"notifyCode\":-1}"));

        JniLogic.SetPayParam("{\"roleId\":\"7\",\"productName\":\"60元宝\",\"amount\":2}");
        equal(JniLogic.GetOrderParam(), "{\"payOrderId\":\"\",\"roleId\":\"7\",\"serverCode\":\"\","
                + "\"productId\":\"\",\"productName\":\"60元宝\",\"amount\":2,\"unitPrice\":0,"
                + "\"totalMoney\":0}");

        equal(useDevice(), "01");  // nobody can answer the second
        equal(Orchard_QX.done, List.of("酒\uD840\uDC00"));
        PlayVideoView.nativePlayCompletion();
        PlayVideoView.nativePlayJump();
        System.out.println("Java and the native half understand each other");
    }

    private static void equal(Object found, Object expected) {
        check(found.equals(expected), "found " + found + " instead of " + expected);
    }

    private static void check(boolean holds, String message) {
        if (!holds) {
            throw new AssertionError(message);
        }
    }
}
