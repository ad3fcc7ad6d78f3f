namespace Server;

/// <summary>The news of this server, in the form that the game's announcement window reads.</summary>
internal static class Announcements
{
    // The most important first.
    private static readonly (string English, string Chinese)[] _news =
    [
        (
            """
            The ferry runs
            Willowford has a ferry, a granary and, since this morning, a vacancy. Whoever takes the post of warden gets the key to all three.

            Walk the town and talk to whoever stands still long enough. Tap the ground to go somewhere, tap a person to hear what they have on their mind.

            Mind the third plank.
            """,
            """
            渡船开了
            柳渡有一条渡船、一座粮仓，今早起还多了一个空缺。谁来做守渡人，三样的钥匙都归谁。

            到城里走走，和站得住的人说说话。点地面就能走过去，点人就能听听他的心事。

            当心第三块跳板。
            """
        ),
        (
            """
            Four banners
            Four kingdoms each hold one weight of the old balance, and each is sure that the others' are too light.

            Their generals will serve anybody who feeds them. Remember what every sergeant knows:

            Spears stop horses.
            Horses catch archers.
            Archers thin out spears.
            """,
            """
            四面旗
            四国各执古衡的一枚权，谁都认定别家的那枚分量不足。

            他们的武将，谁管饭就跟谁。记住每个老兵都懂的道理：

            长枪克骑兵。
            骑兵克弓手。
            弓手克枪兵。
            """
        ),
        (
            """
            House rules
            1. Your account is yours. Nobody from the town hall will ever ask for it.

            2. Fight on the field, not in the chat.

            3. A name that your grandmother couldn't read aloud will be changed.

            4. Whoever finds a hole in the wall tells the mason before he tells his friends.

            5. A new day begins at midnight, Willowford time (UTC+8).

            6. Rest your eyes every hour. The river will still be there.
            """,
            """
            本渡规矩
            一、账号是您自己的，衙门里的人绝不会来要。

            二、要打，到战场上打，别在聊天里打。

            三、祖母念不出口的名字，会被改掉。

            四、发现墙上有洞，先告诉泥瓦匠，再告诉朋友。

            五、新的一天从柳渡的午夜算起（东八区）。

            六、每玩一小时，歇歇眼睛。河不会跑。
            """
        ),
    ];

    /// <param name="language">As in "zh-CN".</param>
    public static string Text(string? language) => string.Concat(_news.Select((news, place) =>
    {
        var lines = (language?.StartsWith("zh", StringComparison.OrdinalIgnoreCase) == true ? news.Chinese : news.English).Split('\n', 2);
        return $"[Content]1|{_news.Length - place}[Title]{lines[0]}[/Title]{lines[1]}[/Content]";
    }));
}
