namespace Shared;

/// <summary>Bots of the kungfu rooms.</summary>
[Table]
public sealed partial class CSVKungfuRobot
{
    public sealed partial class Item
    {
        public int id;
        /// <summary>Meets players with this many wins in their run.</summary>
        public int iWinCount;
        public int iRobot1;
        public int iRobot2;
        public int iRobot3;
        public int iRobot4;
        public int iRobot5;
        /// <summary>In percent of what its generals have without followers and weapons.</summary>
        public int iStrength;
        /// <summary>0 for every theme.</summary>
        public int iTheme;
    }
}
