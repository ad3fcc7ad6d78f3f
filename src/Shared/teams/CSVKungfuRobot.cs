namespace Shared;

/// <summary>Bots of the kungfu rooms.</summary>
[Table]
public sealed partial class CSVKungfuRobot
{
    public sealed partial class Item
    {
        public int id;
        public int iWinCount;
        public int iRobot1;
        public int iRobot2;
        public int iRobot3;
        public int iRobot4;
        public int iRobot5;
        public int iStrength;
        public int iTheme;
    }
}
