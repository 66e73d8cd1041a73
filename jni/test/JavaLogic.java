package quorvel.sdk.android.framework;

import java.util.ArrayList;
import java.util.List;

/** Stands in for the publisher's Java half: it logs in whoever is asked for a login. */
public class JavaLogic {
    public static final List<String> heard = new ArrayList<>();

    public static void cToJavaCallBack(String notify) {
        heard.add(notify);
        if (notify.contains("\"notifyType\":2,")) {
            new Thread(JavaLogic::logIn).start();
        }
    }

    private static void logIn() {
        JniLogic.SetLoginCheckInfo("{\"userId\":\"沙\uD840\uDC00\",\"token\":\"t\"}");
        JniLogic.javaToCCallBack("{\"notifyType\":3,\"notifyCode\":0}");
    }
}
