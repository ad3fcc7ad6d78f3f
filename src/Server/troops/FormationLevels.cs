namespace Server;

/// <summary>The battle formations that a player has learned.</summary>
internal sealed class FormationLevels
{
    public List<Learned>? learned = [];

    internal sealed class Learned
    {
        public int id { get; set; }

        public int level { get; set; }

        /// <summary>The formation that lends this one a share of its values; 0 for none.</summary>
        public int bound { get; set; }
    }
}
